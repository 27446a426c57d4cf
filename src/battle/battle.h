#pragma once
#include "battle_resources.h"
#include "battle_setup.h"
#include "design/maps/map_waves.h"
#include "engine/engine.h"
#include "wave_plan.h"

class MapController;
class WaveController;

// The running battle: its waves, its map, its purse, and whether it is decided. Everybody in it finds the others here.
// It stands in its scene and ends with it: whoever closes the game in the middle does not get it back. A unit that is
// tried alone finds an empty one, which makes itself.
class Battle : public Component {
public:
    static Battle& Current();
    static bool Exists() { return bool(s_current); }  // for who may also be asked between two battles
    // Whatever belongs to the battle hangs here, and goes with it. None where a unit is tried alone.
    static Node* RootNode();

    float heroLimitX = 0, heroLimitY = 0;  // how far from the middle heroes may go; 0: all of the map
    int goldBonusPerSec = 3;               // for a wave that is called early
    FIELDS(Component, heroLimitX, heroLimitY, goldBonusPerSec)

    BattleSetup setup;  // what was chosen for it
    Ref<MapController> map;
    Ref<WaveController> waveController;
    MapWaves mapWaves;  // of the map
    WavePlan plan;      // made from it
    BattleResources resources;
    int activeEnemyCount = 0;    // on the map
    int buyBackCount = 0;        // heroes who were got up for gold: each makes the next one dearer
    bool hasSpawnedAll = false;  // won once nobody is on the map
    bool isLoaded = false;       // all stand at their places
    bool paysForKills = true;    // else somebody gives the gold for what is to be built

    // Refuses a table that cannot be used with a TableError and stays as it was.
    void ReadWaves(const std::string& name);  // from GameTables's lists of maps
    void Reset();                             // with the first wave to come
    bool CanBuild(int id, int level, int branch) const;

    static inline Event<bool> Decided;  // a victory? Its result follows
    void Decide(bool isVictory);        // only the first time counts
    bool IsDecided() const { return m_isDecided; }

protected:
    void OnCreate() override;

private:
    static inline Ref<Battle> s_current;
    bool m_isDecided = false;
};
