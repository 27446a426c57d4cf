#include "popups.h"

#include "screen_stack.h"

static ScreenStack::ScreenCallback Wrap(Popups::Callback callback) {
    if (!callback) return {};
    return [callback = std::move(callback)](Screen*) { callback(); };
}

static void Open(const char* scene, const std::any& data, Popups::Callback onActive = {},
                 Popups::Callback onClosed = {}) {
    ScreenStack::Instance().PopUp(scene, data, Wrap(std::move(onActive)), Wrap(std::move(onClosed)));
}

void Popups::ShowNotifyPopup(const std::string& value) { Open("NotifyPopupScene", value); }

void Popups::ShowNotifyError() { ShowNotifyPopup(Ui::Get().texts.Get("social/error")); }

void Popups::ShowNotifyRequirePopup(const std::string& title, const std::string& value, Callback onActive,
                                    Callback onClosed) {
    Open("NotifyRequirePopupScene", NotifyRequirePopupData{title, value}, std::move(onActive), std::move(onClosed));
}

void Popups::ShowNotifyRequireLargePopup(const std::string& title, const std::string& value, Callback onActive,
                                         Callback onClosed) {
    Open("NotifyRequireLargePopupScene", NotifyRequirePopupData{title, value}, std::move(onActive),
         std::move(onClosed));
}

void Popups::ShowNotifyButtonPopup(const std::string& value, const std::string& title, const std::string& btnName,
                                   Answer callback, Callback onActive, Callback onClosed) {
    Open("NotifyButtonPopupScene", NotifyButtonPopupData{title, btnName, value, std::move(callback)},
         std::move(onActive), std::move(onClosed));
}

static void Ask(const char* scene, const std::string& question, Popups::Answer callback, const std::string& title,
                const std::string& exit, const std::string& ok) {
    Open(scene, RequirePopupData{question, title, ok, exit, std::move(callback)});
}

void Popups::ShowRequirePopup(const std::string& question, Answer callback, const std::string& title,
                              const std::string& btnExitName, const std::string& btnOkName) {
    Ask("RequirePopupScene", question, std::move(callback), title, btnExitName, btnOkName);
}

void Popups::ShowRequirePopupYesNo(const std::string& question, Answer callback, const std::string& title,
                                   const std::string& btnExitName, const std::string& btnOkName) {
    Ask("RequirePopupYesNoScene", question, std::move(callback), title, btnExitName, btnOkName);
}

void Popups::ShowRequireForceUpdatePopup(const std::string& question, Answer callback, const std::string& title,
                                         const std::string& btnExitName, const std::string& btnOkName) {
    Ask("RequirePopupUpdateScene", question, std::move(callback), title, btnExitName, btnOkName);
}

void Popups::ShowRequirePopupBattlePass(const std::string& question, Answer callback, const std::string& title,
                                        const std::string& btnOkName) {
    Ask("RequirePopupSceneBattlePass", question, std::move(callback), title, "", btnOkName);
}

// ---- Questions about things

void Popups::ShowRequireBuyItemPopup(const std::string& question, const Gifts& items, Answer callback) {
    Open("RequireBuyItemScene", RequireBuyItemData{question, std::move(callback), {}, items});
}

void Popups::ShowRequireBuyItemPopup(const std::string& question, const BaseItem& item, Answer callback,
                                     Answer callbackShowAskToDay) {
    Open("RequireBuyItemScene",
         RequireBuyItemData{question, std::move(callback), std::move(callbackShowAskToDay), {item.Clone()}, true});
}

void Popups::ShowRequireBuyItemPopup(const std::string& question, const BaseItemData& item, Answer callback) {
    ShowRequireBuyItemPopup(question, Gifts{BaseItem(item).Clone()}, std::move(callback));
}

void Popups::ShowRequireChoicePopup(const RequireChoicePopupData& data) { Open("RequireChoicePopupScene", data); }

// ---- Gifts

void Popups::ShowGiftPopup(const RewardGiftPopupData& data, Callback active, Callback closed) {
    Open("RewardGiftPopupScene", data, std::move(active), std::move(closed));
}

void Popups::ShowGiftPopupHaveAds(const Gifts& gifts, AdsPlacementType video, Callback active, Callback closed) {
    Open("RewardGiftPopupScene", RewardGiftPopupData{gifts, {}, {}, video}, std::move(active), std::move(closed));
}

void Popups::ShowGiftsBattlePass(const RewardGiftBattlePassPopupData& data) {
    Open("RewardGiftPopupBattlePassScene", data);
}

void Popups::ShowSelectRunePopup(const SelectRuneItemData& data) { Open("SelectedRuneScene", data); }
void Popups::ShowSelectItemPopup(const SelectItemData& data) { Open("SelectedItemScene", data); }
void Popups::ShowSelectYourRewardPopup(const PickRewardData& data) { Open("SelectedYourRewardScene", data); }
