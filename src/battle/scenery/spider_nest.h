#pragma once
#include "engine/engine.h"
#include "ids/enemy_id.h"

class BaseEnemy;
struct EnemyIncrease;

// A nest. From some wave on small enemies crawl out of it onto the nearest road, as strong as the wave makes them,
// until the last wave has come. Each stays out of reach, and below all others, for a moment.
class SpiderNest : public Component {
public:
    int numberEnemy = 2, waveStartSpawn = 2;
    float cooldown = 25, timeDelay = 0, deltaTimeSpawn = 1.5f;  // seconds
    std::vector<EnemyId::Value> enemyIds;
    FIELDS(Component, numberEnemy, waveStartSpawn, cooldown, timeDelay, deltaTimeSpawn, enemyIds)

protected:
    void OnStart() override;

private:
    int NearestGate() const;
    void HandleNewWaveStarted(int);
    Routine Hatching();
    const EnemyIncrease* Strength() const;
    void SpawnEnemy();
    Routine CrawlingOut(LifeRef<BaseEnemy> enemy);
};
