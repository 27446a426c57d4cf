#include "player/dialogue.h"
#include "popups.h"
#include "screen_stack.h"
#include "shop_visit.h"

static struct ScreenDialogue : Dialogue {
    ScreenDialogue() { current = this; }

    void Tell(const std::string& text) override { Popups::ShowNotifyPopup(text); }
    void Ask(const std::string& question, Answer answer) override {
        Popups::ShowRequirePopup(question, std::move(answer));
    }
    void AskYesNo(const std::string& question, Answer answer) override {
        Popups::ShowRequirePopupYesNo(question, std::move(answer));
    }
    void ChooseRunes(const SelectRuneItemData& choice) override { Popups::ShowSelectRunePopup(choice); }
    void ChooseItems(const SelectItemData& choice) override { Popups::ShowSelectItemPopup(choice); }
    void ShowWaiting(bool isWaiting) override {
        if (isWaiting) ScreenStack::Instance().ShowLoading();
        else ScreenStack::Instance().HideLoading();
    }
    bool HasShop() override { return World::Get().templates.Has(ShopVisit::scene); }
    void GoToShop(int tab) override {
        if (HasShop()) ScreenStack::Instance().AddScreen(ShopVisit{std::max(tab, 0)});
    }
} dialogue;
