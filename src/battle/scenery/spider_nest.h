#pragma once
#include "engine/engine.h"
#include "ids/enemy_id.h"

class BaseEnemy;
struct EnemyIncrease;

// A nest. From some wave on small enemies crawl out of it onto the nearest road, as strong as the wave makes them,
// until the last wave has come. Each stays out of reach, and below all others, for a moment.
class SpiderNest : public Component {
public:
    int enemyCount = 2, firstWave = 2;
    float cooldown = 25, startDelay = 0, maxSpawnDelay = 1.5f;  // seconds
    std::vector<EnemyId::Value> enemyIds;
    FIELDS(Component, enemyCount, firstWave, cooldown, startDelay, maxSpawnDelay, enemyIds)

protected:
    void OnStart() override;

private:
    int NearestGate() const;
    void HandleNewWaveStarted(int);
    Routine Hatching();
    const EnemyIncrease* NextWaveIncrease() const;
    void SpawnEnemy();
    Routine CrawlingOut(PooledRef<BaseEnemy> enemy);
};
