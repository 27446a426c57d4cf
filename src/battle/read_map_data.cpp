#include "read_map_data.h"

#include "design/base_data.h"
#include "design/config_statics.h"
#include "design/map_waves.h"
#include "game_data.h"
#include "start_game_data.h"

void ReadMapData::StartReadMap(const std::string& name) {
    const MapWaves map = MapWaves::Read(name, BaseData::Instance().configGuide.MaxNumberEnemy);
    Gameplay::GameData& game = Gameplay::GameData::Instance();
    game.ClearListEnemy();
    game.StartGold = map.gold;
    game.TotalHealth = map.health;
    game.TimeShowButtonNextWave = map.timeShowButtonNext;
    game.TimeAutoNextWave = map.timeAutoNextWave;
    game.rate3Star = map.rate3Star;
    game.rate2Star = map.rate2Star;
    game.MinBonusGem = map.minBonusGem;
    game.MaxBonusGem = map.maxBonusGem;
    game.listLock = map.locks;
    if (map.limitTotalWave) game.SetLimitWaveDisplay(map.limitTotalWave);
    for (const auto& wave : map.waves)
        for (const EnemySpawnInfo& spawn : wave) {
            game.AddEnemy(spawn.Wave, spawn.no, spawn.time, spawn.id, spawn.gate, spawn.HealthIncrease,
                          spawn.DamageIncrease, spawn.ArmorIncrease, spawn.ResistanceIncrease, spawn.MoveSpeedIncrease,
                          spawn.Lane);
            if (std::ranges::count(ConfigStatics::listBossEnemyId, spawn.id)) StartGameData::bossId = spawn.id;
        }
    game.CalculateLimitWaveDisplay();
}
