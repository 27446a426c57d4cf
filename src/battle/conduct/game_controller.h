#pragma once
#include "battle/battle_setup.h"
#include "engine/engine.h"

// Loads the Battle that stands beside it, and drives its modules. What the battle's events are worth is the work of
// BattleRules, and what it brings the player that of Spoils, all on the same object.
class GameController : public Component {
public:
    void PlayGame(BattleSetup setup);
    // For something that the player looks at: also what a boss says waits for him.
    void SetPaused(bool isPaused) {
        World::Get().clock.pauseCount += int(isPaused) - int(std::exchange(m_isPaused, isPaused));
    }

protected:
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    Routine LoadingBattle();
    std::string LoadMap();  // why there is nothing to play, with the file's name; empty: there is
    void PlaceMap();
    static const std::string& WavesTable(const BattleSetup& setup);
    void PlaceHeroes();
    void PrerenderFigures(const std::vector<int>& enemies) const;
    bool m_isPaused = false;
};
