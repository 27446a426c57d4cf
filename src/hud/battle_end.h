#pragma once
#include "base/types/game_mode.h"
#include "battle/battle_result.h"
#include "engine/engine.h"

// Shows how the battle has ended: a moment to see it, then the popup with all that it has brought.
class BattleEnd : public Component {
public:
    // Modes that end in another way than with the usual sheet.
    static inline std::map<GameMode, void (*)()> customResults;
    static inline bool showRateGameScene = false;                      // the result asks for a rating, and clears this
    static Routine PlayingFanfare(Component& result, bool isVictory);  // and the music that follows

protected:
    void OnCreate() override;

private:
    void HandleFinishGame(bool isVictory);
    void Begin(const BattleResult& result) { Start(ShowingAfterDelay(result)); }
    Routine ShowingAfterDelay(BattleResult result);
    static void Show(const BattleResult& result);
};
