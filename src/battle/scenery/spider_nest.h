#pragma once
#include "base/sound/sound_choice.h"
#include "engine/engine.h"
#include "ids/enemy_id.h"

class BaseEnemy;
struct EnemyIncrease;

// A nest from which small enemies crawl onto the nearest road, from the wave `firstWave` until the last wave has
// spawned. They get the stat bonuses of the next wave. At first they are undetectable and drawn below other units.
class SpiderNest : public Component {
public:
    int enemyCount = 2, firstWave = 2;
    float cooldown = 25, startDelay = 0, maxSpawnDelay = 1.5f;  // seconds
    std::vector<EnemyId::Value> enemyIds;
    SoundChoice hatchSound;
    FIELDS(Component, enemyCount, firstWave, cooldown, startDelay, maxSpawnDelay, enemyIds, hatchSound)

protected:
    void OnStart() override;

private:
    void HandleNewWaveStarted(int);
    Routine Hatching();
    const EnemyIncrease* NextWaveIncrease() const;
    void SpawnEnemy(const EnemyIncrease& increase);
    Routine CrawlingOut(PooledRef<BaseEnemy> enemy);
};
