#pragma once
#include "base/types/ads_type.h"
#include "player/select_item_data.h"

#include <functional>
#include <optional>
#include <string>

// A few words that go by themselves.
struct Notice {
    std::string text;
    static constexpr const char* scene = "NotifyPopupScene";
};

// Words to be read and closed.
struct Message {
    std::string text, title = {};                   // no title: the usual one
    std::string button = {};                        // for "NotifyButtonPopupScene"
    std::function<void(bool)> answer = {};          // when it has gone; true: by the button
    const char* scene = "NotifyRequirePopupScene";  // or "NotifyRequireLargePopupScene"
};

// Empty words take the usual ones.
struct Question {
    std::string text;
    std::function<void(bool)> answer;  // once, when the question has gone; false for all but the yes button
    std::string title = {}, yes = {}, no = {};
    const char* scene = "RequirePopupScene";
};

// A question about things: their price, or what is bought.
struct DealQuestion {
    std::string text;
    Gifts things;
    std::function<void(bool)> answer;
    std::function<void(bool)> notAgainToday = {};  // offers to say so; told after the answer
    static constexpr const char* scene = "RequireBuyItemScene";
};

// One of two things; a side of which there is nothing cannot be chosen.
struct EitherOr {
    enum Answer { LEFT, RIGHT, NEITHER };
    BaseItem left, right;
    std::string text;
    std::function<void(Answer)> answer;
    static constexpr const char* scene = "RequireChoicePopupScene";
};

// What the player has got. Empty words take the usual ones.
struct GiftNews {
    Gifts gifts;
    std::string text = {}, title = {};
    std::optional<AdsPlacementType> video = {};  // may be doubled for one
    static constexpr const char* scene = "RewardGiftPopupScene";
};

// What a pass gives to all, and to those who paid for it.
struct PassNews {
    enum Answer { TAKE, BUY };  // BUY: the pass
    Gifts free, paid;
    bool hasPass;
    std::function<void(Answer)> answer;  // not when he just leaves
    static constexpr const char* scene = "RewardGiftPopupBattlePassScene";
};

// Opens the popups that all features share. All words are given in the player's language.
class Popups {
public:
    using Callback = std::function<void()>;
    using Answer = std::function<void(bool)>;
    static void ShowNotifyPopup(const std::string& value);  // goes by itself
    static void ShowNotifyError();
    static void ShowNotifyRequirePopup(const std::string& title, const std::string& value, Callback onClosed = {});
    static void ShowNotifyRequireLargePopup(const std::string& title, const std::string& value);
    static void ShowRequirePopup(const std::string& question, Answer callback, const std::string& title = "",
                                 const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequirePopupYesNo(const std::string& question, Answer callback, const std::string& title = "",
                                      const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequireForceUpdatePopup(const std::string& question, Answer callback);
    static void ShowRequirePopupBattlePass(const std::string& question, Answer callback, const std::string& title = "",
                                           const std::string& btnOkName = "");

    static void ShowRequireBuyItemPopup(const std::string& question, const Gifts& items, Answer callback);
    static void ShowRequireBuyItemPopup(const std::string& question, const BaseItem& item, Answer callback,
                                        Answer callbackShowAskToDay);  // with "not again today"
    static void ShowRequireChoicePopup(const EitherOr& data);

    // What the player got. It has been given already: these only show it.
    static void ShowGiftPopup(const GiftNews& data, Callback closed = {});
    static void ShowGiftPopup(const Gifts& gifts, Callback closed = {}) {
        ShowGiftPopup(GiftNews{gifts}, std::move(closed));
    }
    static void ShowGiftPopup(const BaseItem& gift, Callback closed = {}) {
        ShowGiftPopup(Gifts{gift.Clone()}, std::move(closed));
    }
    // With an offer to double it for a video, as long as there is one.
    static void ShowGiftPopupHaveAds(const Gifts& gifts, AdsPlacementType video);
    static void ShowGiftsBattlePass(const PassNews& data);

    static void ShowSelectRunePopup(const SelectRuneItemData& data);
    static void ShowSelectItemPopup(const SelectItemData& data);
    static void ShowSelectYourRewardPopup(const PickRewardData& data);  // one, or none
};
