#include "popups.h"

#include "screen_stack.h"

static void Open(Opening popup, Popups::Callback onClosed = {}) {
    ScreenStack::Instance().PopUp(std::move(popup), std::move(onClosed));
}

void Popups::ShowNotifyPopup(const std::string& value) { Open(Notice{value}); }

void Popups::ShowNotifyError() { ShowNotifyPopup(Ui::Get().texts.Get("social/error")); }

void Popups::ShowNotifyRequirePopup(const std::string& title, const std::string& value, Callback onClosed) {
    Open(Message{.text = value, .title = title}, std::move(onClosed));
}

void Popups::ShowNotifyRequireLargePopup(const std::string& title, const std::string& value) {
    Open(Message{.text = value, .title = title, .scene = "NotifyRequireLargePopupScene"});
}

void Popups::ShowRequirePopup(const std::string& question, Answer callback, const std::string& title,
                              const std::string& btnExitName, const std::string& btnOkName) {
    Open(Question{question, std::move(callback), title, btnOkName, btnExitName});
}

void Popups::ShowRequirePopupYesNo(const std::string& question, Answer callback, const std::string& title,
                                   const std::string& btnExitName, const std::string& btnOkName) {
    Open(Question{question, std::move(callback), title, btnOkName, btnExitName, "RequirePopupYesNoScene"});
}

void Popups::ShowRequireForceUpdatePopup(const std::string& question, Answer callback) {
    Open(Question{.text = question, .answer = std::move(callback), .scene = "RequirePopupUpdateScene"});
}

void Popups::ShowRequirePopupBattlePass(const std::string& question, Answer callback, const std::string& title,
                                        const std::string& btnOkName) {
    Open(Question{question, std::move(callback), title, btnOkName, "", "RequirePopupSceneBattlePass"});
}

// ---- Questions about things

void Popups::ShowRequireBuyItemPopup(const std::string& question, const Gifts& items, Answer callback) {
    Open(DealQuestion{question, items, std::move(callback)});
}

void Popups::ShowRequireBuyItemPopup(const std::string& question, const BaseItem& item, Answer callback,
                                     Answer callbackShowAskToDay) {
    Open(DealQuestion{question, {item.Clone()}, std::move(callback), std::move(callbackShowAskToDay)});
}

void Popups::ShowRequireChoicePopup(const EitherOr& data) { Open(data); }

// ---- Gifts

void Popups::ShowGiftPopup(const GiftNews& data, Callback closed) { Open(data, std::move(closed)); }

void Popups::ShowGiftPopupHaveAds(const Gifts& gifts, AdsPlacementType video) {
    Open(GiftNews{.gifts = gifts, .video = video});
}

void Popups::ShowGiftsBattlePass(const PassNews& data) { Open(data); }

void Popups::ShowSelectRunePopup(const SelectRuneItemData& data) {
    SelectItemData choice = data;
    choice.scene = "SelectedRuneScene";
    Open(choice);
}
void Popups::ShowSelectItemPopup(const SelectItemData& data) { Open(data); }
void Popups::ShowSelectYourRewardPopup(const PickRewardData& data) { Open(data); }
