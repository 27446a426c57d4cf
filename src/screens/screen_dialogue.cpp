#include "player/dialogue.h"
#include "pop_up_utils.h"
#include "scene_utils.h"
#include "ss_scene_manager.h"

static struct ScreenDialogue : Dialogue {
    ScreenDialogue() { current = this; }

    void Tell(const std::string& text) override { PopUpUtils::ShowNotifyPopup(text); }
    void Ask(const std::string& question, Answer answer) override {
        PopUpUtils::ShowRequirePopup(question, std::move(answer));
    }
    void AskYesNo(const std::string& question, Answer answer) override {
        PopUpUtils::ShowRequirePopupYesNo(question, std::move(answer));
    }
    void ChooseRunes(const SelectRuneItemData& choice) override { PopUpUtils::ShowSelectRunePopup(choice); }
    void ChooseItems(const SelectItemData& choice) override { PopUpUtils::ShowSelectItemPopup(choice); }
    void ShowWaiting(bool isWaiting) override {
        if (isWaiting) SSSceneManager::Instance().ShowLoading();
        else SSSceneManager::Instance().HideLoading();
    }
    bool HasShop() override { return SceneUtils::HasShop(); }
    void GoToShop(int tab) override { SceneUtils::GoToShop(tab); }
} dialogue;
