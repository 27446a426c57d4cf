#include "pop_up_utils.h"

#include "ss_scene_manager.h"

static SSSceneManager::SSCallBackDelegate Wrap(PopUpUtils::Callback callback) {
    if (!callback) return {};
    return [callback = std::move(callback)](SSController*) { callback(); };
}

static void Open(const char* scene, const std::any& data, PopUpUtils::Callback onActive = {},
                 PopUpUtils::Callback onClosed = {}) {
    SSSceneManager::Instance().PopUp(scene, data, Wrap(std::move(onActive)), Wrap(std::move(onClosed)));
}

void PopUpUtils::ShowNotifyPopup(const std::string& value) { Open("NotifyPopupScene", value); }

void PopUpUtils::ShowNotifyError() { ShowNotifyPopup(Ui::Get().texts.Get("social/error")); }

void PopUpUtils::ShowNotifyRequirePopup(const std::string& title, const std::string& value, Callback onActive,
                                        Callback onClosed) {
    Open("NotifyRequirePopupScene", NotifyRequirePopupData{title, value}, std::move(onActive), std::move(onClosed));
}

void PopUpUtils::ShowNotifyRequireLargePopup(const std::string& title, const std::string& value, Callback onActive,
                                             Callback onClosed) {
    Open("NotifyRequireLargePopupScene", NotifyRequirePopupData{title, value}, std::move(onActive),
         std::move(onClosed));
}

void PopUpUtils::ShowNotifyButtonPopup(const std::string& value, const std::string& title, const std::string& btnName,
                                       Answer callback, Callback onActive, Callback onClosed) {
    Open("NotifyButtonPopupScene", NotifyButtonPopupData{title, btnName, value, std::move(callback)},
         std::move(onActive), std::move(onClosed));
}

static void Ask(const char* scene, const std::string& question, PopUpUtils::Answer callback, const std::string& title,
                const std::string& exit, const std::string& ok) {
    Open(scene, RequirePopupData{question, title, ok, exit, std::move(callback)});
}

void PopUpUtils::ShowRequirePopup(const std::string& question, Answer callback, const std::string& title,
                                  const std::string& btnExitName, const std::string& btnOkName) {
    Ask("RequirePopupScene", question, std::move(callback), title, btnExitName, btnOkName);
}

void PopUpUtils::ShowRequirePopupYesNo(const std::string& question, Answer callback, const std::string& title,
                                       const std::string& btnExitName, const std::string& btnOkName) {
    Ask("RequirePopupYesNoScene", question, std::move(callback), title, btnExitName, btnOkName);
}

void PopUpUtils::ShowRequireForceUpdatePopup(const std::string& question, Answer callback, const std::string& title,
                                             const std::string& btnExitName, const std::string& btnOkName) {
    Ask("RequirePopupUpdateScene", question, std::move(callback), title, btnExitName, btnOkName);
}

void PopUpUtils::ShowRequirePopupBattlePass(const std::string& question, Answer callback, const std::string& title,
                                            const std::string& btnOkName) {
    Ask("RequirePopupSceneBattlePass", question, std::move(callback), title, "", btnOkName);
}

// ---- Questions about things

void PopUpUtils::ShowRequireBuyItemPopup(const std::string& question, const Gifts& items, Answer callback) {
    Open("RequireBuyItemScene", RequireBuyItemData{question, std::move(callback), {}, items});
}

void PopUpUtils::ShowRequireBuyItemPopup(const std::string& question, const BaseItem& item, Answer callback,
                                         Answer callbackShowAskToDay) {
    Open("RequireBuyItemScene",
         RequireBuyItemData{question, std::move(callback), std::move(callbackShowAskToDay), {item.Clone()}, true});
}

void PopUpUtils::ShowRequireBuyItemPopup(const std::string& question, const BaseItemData& item, Answer callback) {
    ShowRequireBuyItemPopup(question, Gifts{BaseItem(item).Clone()}, std::move(callback));
}

void PopUpUtils::ShowRequireChoicePopup(const RequireChoicePopupData& data) { Open("RequireChoicePopupScene", data); }

// ---- Gifts

void PopUpUtils::ShowGiftPopup(const RewardGiftPopupData& data, Callback active, Callback closed) {
    Open("RewardGiftPopupScene", data, std::move(active), std::move(closed));
}

void PopUpUtils::ShowGiftPopupHaveAds(const Gifts& gifts, AdsPlacementType video, Callback active, Callback closed) {
    Open("RewardGiftPopupScene", RewardGiftPopupData{gifts, {}, {}, video}, std::move(active), std::move(closed));
}

void PopUpUtils::ShowGiftsBattlePass(const RewardGiftBattlePassPopupData& data) {
    Open("RewardGiftPopupBattlePassScene", data);
}

void PopUpUtils::ShowSelectRunePopup(const SelectRuneItemData& data) { Open("SelectedRuneScene", data); }
void PopUpUtils::ShowSelectItemPopup(const SelectItemData& data) { Open("SelectedItemScene", data); }
void PopUpUtils::ShowSelectYourRewardPopup(const PickRewardData& data) { Open("SelectedYourRewardScene", data); }
