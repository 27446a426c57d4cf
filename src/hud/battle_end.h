#pragma once
#include "base/types/game_mode.h"
#include "battle/battle_result.h"
#include "engine/engine.h"

// Shows the result popup after a battle, with a delay so that the player sees the end.
class BattleEnd : public Component {
public:
    // Shows the result in modes that do not use the standard popup.
    static inline std::map<GameMode, void (*)()> customResults;
    static inline bool showRateGameScene = false;  // if true, the result popup asks for a rating and resets this
    // Plays the fanfare and then the result music, unless the popup `result` is closed before.
    static Routine PlayingFanfare(Component& result, bool isVictory);

protected:
    void OnCreate() override;

private:
    void HandleFinishGame(bool isVictory);
    void Begin(const BattleResult& result) { Start(ShowingAfterDelay(result)); }
    Routine ShowingAfterDelay(BattleResult result);
    static void Show(const BattleResult& result);
};
