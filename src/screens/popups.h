#pragma once
#include "base/online/external_links.h"
#include "base/types/ads_type.h"
#include "design/goods/gifts.h"

#include <functional>
#include <optional>
#include <string>

// A short text that disappears by itself.
struct Notice {
    std::string text;
    static constexpr const char* scene = "NotifyPopupScene";
};

// A text that the player reads and closes.
struct Message {
    std::string text, title = {};                   // empty: the default title
    std::string button = {};                        // only for the scenes named NotifyButton...
    const char* scene = "NotifyRequirePopupScene";  // or another one that is based on "Popups/Message"
    std::function<void(bool)> answer = {};  // called when the popup has closed; true if the player pressed the button
};

// A yes-or-no question. Empty texts show the default ones.
struct Question {
    std::string text, title = {}, yes = {}, no = {};
    const char* scene = "RequirePopupScene";
    std::function<void(bool)> answer = {};  // called once, when the popup has closed; true only for the yes button
    // The yes button opens a new main screen. The answer is then called at once, and the popup stays until that screen
    // replaces it.
    bool opensMain = false;
};

// A question about items: what the player buys, or the price.
struct PurchaseQuestion {
    std::string text;
    Gifts items;
    std::function<void(bool)> answer;
    // Offers the option "not again today". Called after `answer`, with the state of that option.
    std::function<void(bool)> notAgainToday = {};
    static constexpr const char* scene = "RequireBuyItemScene";
};

// The player chooses one of two items. An item with quantity 0 cannot be chosen.
struct TwoItemChoice {
    enum Answer { LEFT, RIGHT, NEITHER };
    BaseItem left, right;
    std::string text;
    std::function<void(Answer)> answer;
    static constexpr const char* scene = "RequireChoicePopupScene";
};

// Shows items that the player has received. Empty texts show the default ones.
struct ReceivedGifts {
    Gifts gifts;
    std::string text = {}, title = {}, button = {};
    std::optional<AdsPlacementType> video = {};  // offers to double the items for a video of this placement
    // Whether a video has doubled the gifts. If the video takes too long, the popup opens again and offers another one.
    // Both popups share this flag, so that two finished videos do not double the gifts twice.
    std::shared_ptr<bool> isDoubled = {};
    static constexpr const char* scene = "RewardGiftPopupScene";
};

// The free rewards of a battle pass step, and those for players who have bought the pass.
struct PassRewards {
    enum Answer { TAKE, BUY };  // BUY: the player wants to buy the pass
    Gifts free, paid;
    bool hasPass;
    std::function<void(Answer)> answer;  // not called if the player only closes the popup
    static constexpr const char* scene = "RewardGiftPopupBattlePassScene";
};

// The most common popups. All others are opened with their data: ScreenStack::PopUp(TwoItemChoice{...}).
class Popups {
public:
    using Callback = std::function<void(bool)>;
    static void Notify(const std::string& text);  // disappears by itself
    static void NotifyError();
    static void ShowMessage(const std::string& text, const std::string& title = "");
    static void Ask(const std::string& text, Callback answer) { Ask({.text = text, .answer = std::move(answer)}); }
    static void Ask(const Question& question);
    static bool OpenPage(ExternalLink link);  // without a browser, shows the address and returns false
    // Only shows the gifts: the player must already have received them.
    static void ShowGifts(const Gifts& gifts, std::function<void()> onClosed = {});
    static void ShowGifts(const BaseItem& gift, std::function<void()> onClosed = {}) {
        ShowGifts(Gifts{gift.Clone()}, std::move(onClosed));
    }
};
