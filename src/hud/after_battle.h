#pragma once
#include "base/types/game_mode.h"
#include "battle/battle_result.h"
#include "engine/engine.h"
#include "popup_answer.h"

// The story after the last map.
struct LastMapStory {
    // Called at the end to open the next screen, which replaces the story. If null, the story just closes.
    std::function<void()> then = {};
    static constexpr const char* scene = "DialogEndGamePopupScene";
};

// Opens the next screen after the player's answer to the pause popup or the battle result.
class AfterBattle {
public:
    // A popup that a feature shows between a campaign battle and the next screen. The `show` functions run in ascending
    // order until one returns true. That function must call `then` when the player has closed its popup.
    struct Interlude {
        using Show = bool (*)(const BattleResult& battle, const std::function<void()>& then);
        Interlude(int order, Show show);
    };
    // Called when the player leaves the battle result. Shows an interlude, if there is one, and then calls
    // HandleAnswer.
    static void LeaveResult(PopupAnswer answer, const BattleResult& battle);

    // Asks the player to pay for a restart, in modes where it has a price. `mayStart` is false if the player has not
    // paid.
    using RestartPayment = void (*)(std::function<void(bool mayStart)> answer);
    static inline std::map<GameMode, RestartPayment> restartPayments;

    // `battle` is null if the player has left before the end. `hasShownPopup`: an interlude has been shown.
    static void HandleAnswer(PopupAnswer answer, const BattleResult* battle = nullptr, bool hasShownPopup = false);
    static inline Event<const BattleResult*> Replaying;  // null if the player has left before the end

private:
    static void Replay();
};
