#pragma once
#include "battle_resources.h"
#include "battle_setup.h"
#include "design/maps/map_waves.h"
#include "engine/engine.h"
#include "wave_plan.h"

class MapController;
class WaveController;

// The running battle: its setup, map, waves, resources and outcome. It belongs to the battle's scene and ends with it;
// an unfinished battle is not saved.
class Battle : public Component {
public:
    // Without a battle scene, as in tests, Current makes an empty battle.
    static Battle& Current();
    static bool Exists() { return bool(s_current); }  // for code that also runs between battles
    // The parent of nodes that must be destroyed with the battle. Null without a battle scene, as in tests of one unit.
    static Node* RootNode();

    float heroLimitX = 0, heroLimitY = 0;  // how far heroes may go from the map's centre; 0: to the map's edges
    int goldBonusPerSec = 3;               // gold for each second by which a wave is called early
    FIELDS(Component, heroLimitX, heroLimitY, goldBonusPerSec)

    BattleSetup setup;
    Ref<MapController> map;
    Ref<WaveController> waveController;
    MapWaves mapWaves;  // as read from the map's table
    WavePlan plan;      // made from mapWaves
    BattleResources resources;
    int activeEnemyCount = 0;    // on the map
    int buyBackCount = 0;        // revivals paid with gold; each makes the next one more expensive
    bool hasSpawnedAll = false;  // no more enemies will come; the battle is won when none are left
    bool isLoaded = false;       // loading is over and the heroes are in place
    bool paysForKills = true;    // false while the tutorial manages the player's gold

    // Reads the waves from a table of GameTables. If the table is invalid, throws a TableError and changes nothing.
    void ReadWaves(const std::string& name);
    void Reset();  // back to the first wave, with full resources
    bool CanBuild(int id, int level, int branch) const;

    static inline Event<bool> Decided;  // true for a victory; raised before BattleRewards::Granted
    void Decide(bool isVictory);        // only the first call counts
    bool IsDecided() const { return m_isDecided; }

protected:
    void OnCreate() override;

private:
    static inline Ref<Battle> s_current;
    bool m_isDecided = false;
};
