#include "map_waves.h"

#include "design/table.h"

static std::vector<ForbiddenTower> ReadForbiddenTowers(const Row& first) {  // "0_3_1@2_1_0"
    std::vector<std::string> entries;
    first.ReadList("tower_lock", entries, '@', true);  // empty: all towers are allowed
    std::vector<ForbiddenTower> locks;
    for (const std::string& entry : entries) {
        ForbiddenTower tower;
        if (std::sscanf(entry.c_str(), "%d_%d_%d", &tower.id, &tower.level, &tower.branch) != 3)
            first.ThrowError("tower_lock", "towers like 0_3_1@2_1_0");
        locks.push_back(tower);
    }
    return locks;
}

// As a rule, only repeated waves grow. The others leave these cells empty.
static void ReadIncrease(const Row& row, EnemyIncrease& increase) {
    const auto read = [&](const char* column, float& field) {
        if (!row.Cell(column).empty()) row.ReadPercent(column, field);
    };
    read("health_increment", increase.health);
    read("damage_increment", increase.damage);
    read("armor_increment", increase.armor);
    read("resistance_increment", increase.resistance);
    read("move_increment", increase.moveSpeed);
}

MapWaves MapWaves::Read(const std::string& name, int numberOfEnemies) {
    const Table table = Table::Open(name);
    const Row first = table.First();
    const bool isEndless = first.Has("loop");  // rows can repeat an earlier wave with stronger enemies
    MapWaves map;
    map.gold = first.ReadRequired<int>("gold");
    map.health = first.ReadRequired<int>("health");
    map.nextButtonDelay = first.ReadRequired<int>("time_show_button_next");
    map.nextWaveDelay = first.ReadRequired<int>("time_auto_next_wave");
    first.Read("limit_total_wave", map.shownWaveCount);
    if (!isEndless) {
        map.livesFor3Stars = first.ReadRequired<int>("rate_3_star");
        map.livesFor2Stars = first.ReadRequired<int>("rate_2_star");
        first.Read("min_bonus_gem", map.minBonusGem);
        first.Read("max_bonus_gem", map.maxBonusGem);
        map.forbiddenTowers = ReadForbiddenTowers(first);
    }

    for (const Row row : table) {
        EnemySpawnInfo spawn;
        spawn.wave = row.ReadRequired<int>("wave");
        if (spawn.wave < 0 || spawn.wave > int(map.waves.size()))
            row.ThrowError("wave", "an earlier wave or the next one");
        if (isEndless) ReadIncrease(row, spawn.increase);
        const auto add = [&](const EnemySpawnInfo& source) {
            spawn.no = source.no;
            spawn.time = source.time;
            spawn.id = source.id;
            spawn.gate = source.gate;
            spawn.lane = source.lane;
            if (spawn.wave == int(map.waves.size())) map.waves.emplace_back();
            map.waves[size_t(spawn.wave)].push_back(spawn);
        };
        if (isEndless && !row.Cell("loop").empty()) {
            const int sourceWave = row.ReadRequired<int>("loop");
            if (sourceWave < 0 || sourceWave >= int(map.waves.size())) row.ThrowError("loop", "an earlier wave");
            for (const EnemySpawnInfo& source : std::vector(map.waves[size_t(sourceWave)])) add(source);
            continue;
        }
        EnemySpawnInfo source;
        row.ReadIfFilled("no", source.no);  // only for readers: enemies come in the order of the lines
        source.time = row.ReadRequired<float>("time");
        source.id = row.ReadRequired<int>("enemy_id");
        source.gate = row.ReadRequired<int>("gate");
        row.ReadIfFilled("lane", source.lane);  // else each enemy takes any lane
        if (source.id < 0 || source.id >= numberOfEnemies) row.ThrowError("enemy_id", "an enemy of enemy.csv");
        if (source.gate < 0 || source.gate >= kGates)
            row.ThrowError("gate", "a gate from 0 to " + std::to_string(kGates - 1));
        add(source);
    }
    table.CheckColumns();
    return map;
}
