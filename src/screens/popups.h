#pragma once
#include "base/types/ads_type.h"
#include "design/goods/gifts.h"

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
    std::string button = {};                        // of "NotifyButtonPopupScene"
    const char* scene = "NotifyRequirePopupScene";  // or "NotifyRequireLargePopupScene"
    std::function<void(bool)> answer = {};          // when it has gone; true: by the button
};

// Empty words take the usual ones.
struct Question {
    std::string text, title = {}, yes = {}, no = {};
    const char* scene = "RequirePopupScene";
    std::function<void(bool)> answer = {};  // once, when the question has gone; false for all but the yes button
};

// A question about things: their price, or what is bought.
struct PurchaseQuestion {
    std::string text;
    Gifts items;
    std::function<void(bool)> answer;
    std::function<void(bool)> notAgainToday = {};  // offers to say so; told after the answer
    static constexpr const char* scene = "RequireBuyItemScene";
};

// One of two things; a side of which there is nothing cannot be chosen.
struct TwoItemChoice {
    enum Answer { LEFT, RIGHT, NEITHER };
    BaseItem left, right;
    std::string text;
    std::function<void(Answer)> answer;
    static constexpr const char* scene = "RequireChoicePopupScene";
};

// What the player has got. Empty words take the usual ones.
struct ReceivedGifts {
    Gifts gifts;
    std::string text = {}, title = {};
    std::optional<AdsPlacementType> video = {};  // may be doubled for one
    std::shared_ptr<bool> isDoubled = {};        // by a video that came late, while he is asked once more
    static constexpr const char* scene = "RewardGiftPopupScene";
};

// What a pass gives to all, and to those who paid for it.
struct PassRewards {
    enum Answer { TAKE, BUY };  // BUY: the pass
    Gifts free, paid;
    bool hasPass;
    std::function<void(Answer)> answer;  // not when he just leaves
    static constexpr const char* scene = "RewardGiftPopupBattlePassScene";
};

// The popups that everybody opens. All others are opened with what they show: PopUp(TwoItemChoice{...}).
class Popups {
public:
    using Callback = std::function<void(bool)>;
    static void Notify(const std::string& text);  // goes by itself
    static void NotifyError();
    static void ShowMessage(const std::string& text, const std::string& title = "");
    static void Ask(const std::string& text, Callback answer) { Ask({.text = text, .answer = std::move(answer)}); }
    static void Ask(const Question& question);
    // What the player has got. It has been given already: this only shows it.
    static void ShowGifts(const Gifts& gifts, std::function<void()> onClosed = {});
    static void ShowGifts(const BaseItem& gift, std::function<void()> onClosed = {}) {
        ShowGifts(Gifts{gift.Clone()}, std::move(onClosed));
    }
};
