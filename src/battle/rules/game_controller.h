#pragma once
#include "battle/battle_setup.h"
#include "engine/engine.h"

// Loads the battle and updates its objects each frame. BattleRules and BattleRewards, on the same object, react to the
// battle's events.
class GameController : public Component {
public:
    void PlayGame(BattleSetup setup);
    void SetPaused(bool isPaused);  // also pauses cutscenes, which continue during a TimeFreeze

protected:
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    Routine LoadingBattle();
    std::string LoadMap();  // returns an error that names the file, or an empty text
    void PlaceMap();
    static const std::string& WavesTable(const BattleSetup& setup);
    void PlaceHeroes();
    void PrerenderFigures(const std::vector<int>& enemies) const;
    bool m_isPaused = false;
};
