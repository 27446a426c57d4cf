/*
 * Fills the shared GameData with one battle's settings and enemy spawns, from a plain or a
 * tournament table. Both readers clear the enemy list, take the settings from the first row and
 * add the spawns, and only then compute the wave limit and raise the event, so that listeners find
 * the data complete. The plain reader adds spawns row by row; the tournament reader collects whole
 * waves first, because later rows may refer back to them.
 */
#include "read_map_data.h"

#include "battle/event_manager.h"
#include "battle/game_data.h"
#include "battle/start_game_data.h"
#include "config_statics.h"
#include "table.h"

using Gameplay::GameData;

static void ReadSettings(const Row& first, GameData& game) {
    game.StartGold = first.Need<int>("gold");
    game.TotalHealth = first.Need<int>("health");
    game.TimeShowButtonNextWave = first.Need<int>("time_show_button_next");
    game.TimeAutoNextWave = first.Need<int>("time_auto_next_wave");
    int waves = 0;
    first.ReadGiven("limit_total_wave", waves);
    // Zero stands for no limit given, so the game's own setting is then left alone.
    if (waves) game.SetLimitWaveDisplay(waves);
}

static std::vector<TowerInfo> ReadLocks(const Row& first) {  // "0_3_1@2_1_0"
    std::vector<TowerInfo> locks;
    std::string_view rest = first.Cell("tower_lock");
    while (!rest.empty()) {
        const std::string entry(rest.substr(0, rest.find('@')));
        // Drops the entry and its '@'. The last entry has no '@', so min keeps the count within
        // the text: 5 characters, not 6.
        rest.remove_prefix(std::min(rest.size(), entry.size() + 1));
        TowerInfo tower;
        if (entry.empty()) continue;
        if (std::sscanf(entry.c_str(), "%d_%d_%d", &tower.id, &tower.level, &tower.branch) != 3)
            first.Fail("tower_lock", "towers like 0_3_1@2_1_0");
        locks.push_back(tower);
    }
    return locks;
}

static EnemySpawnInfo ReadSpawn(const Row& row) {
    EnemySpawnInfo spawn;
    spawn.Wave = row.Need<int>("wave");
    spawn.no = row.Need<int>("no");
    spawn.time = row.Need<float>("time");
    spawn.id = row.Need<int>("enemy_id");
    spawn.gate = row.Need<int>("gate");
    row.ReadGiven("lane", spawn.Lane);
    return spawn;
}

static void Add(GameData& game, const EnemySpawnInfo& spawn) {
    game.AddEnemy(spawn.Wave, spawn.no, spawn.time, spawn.id, spawn.gate, spawn.HealthIncrease, spawn.DamageIncrease,
                  spawn.ArmorIncrease, spawn.ResistanceIncrease, spawn.MoveSpeedIncrease, spawn.Lane);
}

void ReadMapData::StartReadMap(const std::string& name) {
    GameData& game = GameData::Instance();
    game.ClearListEnemy();
    const Table table = Table::Open(name);
    const Row first = table.First();
    ReadSettings(first, game);
    game.rate3Star = first.Need<int>("rate_3_star");
    game.rate2Star = first.Need<int>("rate_2_star");
    game.MinBonusGem = game.MaxBonusGem = 0;
    first.Read("min_bonus_gem", game.MinBonusGem);
    first.Read("max_bonus_gem", game.MaxBonusGem);
    game.listLock = ReadLocks(first);
    for (const Row row : table) {
        const EnemySpawnInfo spawn = ReadSpawn(row);
        Add(game, spawn);
        // If several rows hold a boss, the last one sets bossId.
        if (std::ranges::count(ConfigStatics::listBossEnemyId, spawn.id)) StartGameData::bossId = spawn.id;
    }
    table.CheckColumns();
    game.CalculateLimitWaveDisplay();
    EventManager::OnReadMapDataDone();
}

void ReadMapData::ReadMapTournament(const std::string& name) {
    GameData& game = GameData::Instance();
    game.ClearListEnemy();
    const Table table = Table::Open(name);
    ReadSettings(table.First(), game);

    std::vector<std::vector<EnemySpawnInfo>> waves;
    for (const Row row : table) {
        // Carries this row's increases, while add fills in the rest for each spawn. Increases of a
        // repeated wave are not copied, so repeating a wave made 0.2 stronger with 0.3 gives 0.3,
        // not a sum.
        EnemySpawnInfo stronger;
        row.ReadPercent("health_increment", stronger.HealthIncrease);
        row.ReadPercent("damage_increment", stronger.DamageIncrease);
        row.ReadPercent("armor_increment", stronger.ArmorIncrease);
        row.ReadPercent("resistance_increment", stronger.ResistanceIncrease);
        row.ReadPercent("move_increment", stronger.MoveSpeedIncrease);
        const auto add = [&](const EnemySpawnInfo& spawn) {
            stronger.no = spawn.no;
            stronger.time = spawn.time;
            stronger.id = spawn.id;
            stronger.gate = spawn.gate;
            stronger.Lane = spawn.Lane;
            waves[size_t(stronger.Wave)].push_back(stronger);
        };
        stronger.Wave = row.Need<int>("wave");
        // With waves 0 and 1 known, 0 to 2 are accepted and 3 fails, so wave numbers leave no gap
        // and the index in add stays valid.
        if (stronger.Wave < 0 || stronger.Wave > int(waves.size())) row.Fail("wave", "the next wave or an earlier one");
        const bool repeats = !row.Cell("loop").empty();
        const int source = repeats ? row.Need<int>("loop") : 0;
        // Tested before a new wave is appended, so a new wave cannot name itself as its source.
        if (repeats && (source < 0 || source >= int(waves.size()))) row.Fail("loop", "an earlier wave");
        if (stronger.Wave == int(waves.size())) waves.emplace_back();
        // The repeat loop runs over a copy because a row may repeat the very wave it adds to, and
        // push_back could then move the elements being read.
        if (!repeats) add(ReadSpawn(row));
        else
            for (const EnemySpawnInfo& spawn : std::vector(waves[size_t(source)])) add(spawn);
    }
    table.CheckColumns();
    // No spawn reaches the game until the whole table has been read, and spawns go in by wave
    // number even where the rows were out of order.
    for (const auto& wave : waves)
        for (const EnemySpawnInfo& spawn : wave) Add(game, spawn);
    game.CalculateLimitWaveDisplay();
    EventManager::OnReadMapDataDone();
}
