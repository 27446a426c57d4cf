#pragma once
#include "base/types/ads_type.h"
#include "player/select_item_data.h"

#include <any>
#include <functional>
#include <optional>
#include <string>

// What a question asks, and who hears the answer. Empty words take the usual ones.
struct RequirePopupData {
    std::string details, title, btnOkName, btnExitName;
    std::function<void(bool)> callback;  // once, when the question has gone; false for all but the yes button
};

struct NotifyRequirePopupData {
    std::string title, content;
};

struct NotifyButtonPopupData {
    std::string title, buttonName, content;
    std::function<void(bool)> callback;  // true: by the button
};

// A question about things: their price, or what is bought.
struct RequireBuyItemData {
    std::string require;
    std::function<void(bool)> callback, callbackShowAsk;  // callbackShowAsk: does he want no such question today?
    Gifts items;
    bool questionShowAskToDay = false;
};

enum class RequireChoiceCallbackType { RewardVideo, Gem, Exit, None };  // None: he chose nothing

// One of two things; a side of which there is nothing cannot be chosen.
struct RequireChoicePopupData {
    BaseItem leftItem, rightItem;
    std::function<void(RequireChoiceCallbackType)> callback;
    std::string message;
};

// What somebody got, with words of the feature's own; empty ones take the usual ones.
struct RewardGiftPopupData {
    Gifts gifts;
    std::string details, title;
    std::optional<AdsPlacementType> video;  // may be doubled for one
};

enum class BattlePassCallBackType { Close, ClaimReward, BuyBattlePass };

// What one step of a pass gives to all, and to those who paid for it.
struct RewardGiftBattlePassPopupData {
    Gifts freeGifts, preGifts;
    bool isBuyPremium = false;
    std::function<void(BattlePassCallBackType)> callBack;
};

// Opens the popups that all features share. All words are given in the player's language.
class Popups {
public:
    using Callback = std::function<void()>;
    using Answer = std::function<void(bool)>;
    static void ShowNotifyPopup(const std::string& value);  // goes by itself
    static void ShowNotifyError();
    static void ShowNotifyRequirePopup(const std::string& title, const std::string& value, Callback onActive = {},
                                       Callback onClosed = {});
    static void ShowNotifyRequireLargePopup(const std::string& title, const std::string& value, Callback onActive = {},
                                            Callback onClosed = {});
    static void ShowNotifyButtonPopup(const std::string& value, const std::string& title, const std::string& btnName,
                                      Answer callback, Callback onActive = {}, Callback onClosed = {});
    static void ShowRequirePopup(const std::string& question, Answer callback, const std::string& title = "",
                                 const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequirePopupYesNo(const std::string& question, Answer callback, const std::string& title = "",
                                      const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequireForceUpdatePopup(const std::string& question, Answer callback, const std::string& title = "",
                                            const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequirePopupBattlePass(const std::string& question, Answer callback, const std::string& title = "",
                                           const std::string& btnOkName = "");

    static void ShowRequireBuyItemPopup(const std::string& question, const Gifts& items, Answer callback);
    static void ShowRequireBuyItemPopup(const std::string& question, const BaseItem& item, Answer callback,
                                        Answer callbackShowAskToDay);  // with "not again today"
    static void ShowRequireBuyItemPopup(const std::string& question, const BaseItemData& item, Answer callback);
    static void ShowRequireChoicePopup(const RequireChoicePopupData& data);

    // What the player got. It has been given already: these only show it.
    static void ShowGiftPopup(const RewardGiftPopupData& data, Callback active = {}, Callback closed = {});
    static void ShowGiftPopup(const Gifts& gifts, Callback active = {}, Callback closed = {}) {
        ShowGiftPopup(RewardGiftPopupData{gifts, {}, {}, {}}, std::move(active), std::move(closed));
    }
    static void ShowGiftPopup(const BaseItem& gift, Callback active = {}, Callback closed = {}) {
        ShowGiftPopup(Gifts{gift.Clone()}, std::move(active), std::move(closed));
    }
    // With an offer to double it for a video, as long as there is one.
    static void ShowGiftPopupHaveAds(const Gifts& gifts, AdsPlacementType video, Callback active = {},
                                     Callback closed = {});
    static void ShowGiftsBattlePass(const RewardGiftBattlePassPopupData& data);

    static void ShowSelectRunePopup(const SelectRuneItemData& data);
    static void ShowSelectItemPopup(const SelectItemData& data);
    static void ShowSelectYourRewardPopup(const PickRewardData& data);  // one, or none
};
