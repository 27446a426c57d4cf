#pragma once
#include "reward_game_play_data.h"

// Where the game goes when the player has answered a popup of the battle.
class AfterBattle {
public:
    // What features show between a battle of the campaign and what the player wants next. Of those that have something,
    // the lowest number does, and calls `then` when the player has left it; the others answer false.
    struct Interlude {
        using Show = bool (*)(const RewardGamePlayData& battle, const std::function<void()>& then);
        Interlude(int order, Show show);
    };
    static void Leave(PopupCallbackType answer, const RewardGamePlayData& battle);

    // `data` is none, and the battle not over, when he leaves it by the pause menu.
    static void GoOn(PopupCallbackType answer, const RewardGamePlayData* data, bool isFinishGame);
    // The story after the last map. From a battle it stays until `then` has opened something else.
    static void ShowCutScene(std::function<void()> then, bool isFromBattle);

private:
    static void Replay();
    static void Restart();
};
