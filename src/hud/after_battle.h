#pragma once
#include "base/types/game_mode.h"
#include "battle/battle_result.h"
#include "engine/engine.h"
#include "popup_answer.h"

// The story after the last map.
struct LastStory {
    std::function<void()> then = {};  // stays until this has opened something else; none: just closes
    static constexpr const char* scene = "DialogEndGamePopupScene";
};

// Where the game goes when the player has answered a popup of the battle.
class AfterBattle {
public:
    // What features show between a battle of the campaign and what the player wants next. Of those that have something,
    // the lowest number does, and calls `then` when the player has left it; the others answer false.
    struct Interlude {
        using Show = bool (*)(const BattleResult& battle, const std::function<void()>& then);
        Interlude(int order, Show show);
    };
    static void LeaveResult(PopupAnswer answer, const BattleResult& battle);

    // What starting again takes in a mode. It may ask the player for it, and answers whether he has it now.
    using RestartPayment = void (*)(std::function<void(bool mayStart)> answer);
    static inline std::map<GameMode, RestartPayment> restartPayments;

    // Without a battle when he has left it before its end. wasInterrupted: something has opened by itself since.
    static void HandleAnswer(PopupAnswer answer, const BattleResult* battle = nullptr, bool wasInterrupted = false);
    static inline Event<const BattleResult*> Replaying;

private:
    static void Replay();
};
