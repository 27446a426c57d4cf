#pragma once
#include "base/types/game_mode.h"
#include "battle/battle_result.h"
#include "engine/engine.h"
#include "popup_answer.h"

// The story after the last map.
struct LastMapStory {
    // Called at the end to open the next screen. The story stays visible until then. If null, the story just closes.
    std::function<void()> then = {};
    static constexpr const char* scene = "DialogEndGamePopupScene";
};

// Opens what follows when the player has answered a popup of the battle.
class AfterBattle {
public:
    // What a feature shows between a campaign battle and the next screen. `show` returns false if there is nothing to
    // show. Of all others, only the one with the lowest order is shown. It must call `then` when the player has left
    // it.
    struct Interlude {
        using Show = bool (*)(const BattleResult& battle, const std::function<void()>& then);
        Interlude(int order, Show show);
    };
    static void LeaveResult(PopupAnswer answer, const BattleResult& battle);

    // Lets the player pay for a restart, in modes where it has a price. Calls `answer` with whether the battle may
    // start.
    using RestartPayment = void (*)(std::function<void(bool mayStart)> answer);
    static inline std::map<GameMode, RestartPayment> restartPayments;

    // `battle` is null if the player has left before the end. `hasShownPopup`: a popup has opened by itself since the
    // end.
    static void HandleAnswer(PopupAnswer answer, const BattleResult* battle = nullptr, bool hasShownPopup = false);
    static inline Event<const BattleResult*> Replaying;

private:
    static void Replay();
};
