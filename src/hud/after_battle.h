#pragma once
#include "reward_game_play_data.h"

// Where the game goes when the player has answered a popup of the battle.
class AfterBattle {
public:
    // `data` is none, and the battle not over, when he leaves it by the pause menu.
    static void SaveDataEndGame(PopupCallbackType answer, const RewardGamePlayData* data, bool isFinishGame);
    // The story after the last map. From a battle it stays until `then` has opened something else.
    static void ShowCutScene(std::function<void()> then, bool isFromBattle);

private:
    static void Replay();
    static void Restart();
};
