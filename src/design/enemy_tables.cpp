#include "base_enemy_data.h"
#include "loaders.h"
#include "map_effect_data.h"
#include "readers.h"

static constexpr int kMostSkills = 11;

static std::vector<SkillAllLevelData> ReadSkills(int enemy) {
    std::vector<SkillAllLevelData> skills;
    for (int i = 0; i < kMostSkills; ++i) {
        const std::string name =
            "EnemyDataLoader/enemySkills/enemy" + std::to_string(enemy) + "_skill" + std::to_string(i);
        if (Table::Exists(name))  // a row for each difficulty
            skills.push_back(ReadChecked(
                name, [](const Table& table) { return SkillAllLevelData(table); }, 3));
    }
    return skills;
}

void LoadEnemies(DesignTables& tables, const TextOfKey& text) {
    const struct {
        const char* file;
        EnemyDataType type;
        LocalDataType key;
    } kinds[] = {{"enemy", EnemyDataType::NORMAL, LocalDataType::EnemyNormal},
                 {"enemyHard", EnemyDataType::NIGHMARE, LocalDataType::EnemyHard},
                 {"enemyChallenge", EnemyDataType::CHALLENGE, LocalDataType::EnemyChallenge},
                 // In the cup enemies know the skills of the hardest difficulty.
                 {"enemyTournament", EnemyDataType::CHALLENGE, LocalDataType::EnemyTournament}};
    std::vector<std::vector<SkillAllLevelData>> skills;
    for (const auto& kind : kinds) {
        const auto read = [&](const Table& table) {
            Rows<BaseEnemyData> list;
            for (const Row row : table) {
                auto enemy = std::make_shared<BaseEnemyData>(kind.type);
                enemy->ParseData(row);
                if (enemy->Id != int(list.size())) row.Fail("id", "the row's position " + std::to_string(list.size()));
                if (skills.size() == list.size()) skills.push_back(ReadSkills(enemy->Id));
                enemy->SetSkills(skills[list.size()]);
                enemy->MyName = text("enemy/enemy_name" + std::to_string(enemy->Id));
                list.push_back(enemy);
            }
            return list;
        };
        const auto list =
            ReadChecked(std::string("EnemyDataLoader/") + kind.file, read, std::max(skills.size(), size_t(1)));
        if (list.size() != skills.size())
            throw TableError(std::string(kind.file) + ".csv: more enemies than in enemy.csv");
        tables.SetLocalData(list, kind.key);
    }
    tables.configGuide.MaxNumberEnemy = int(skills.size());

    tables.SetLocalData(ReadChecked("UnitDataLoader/golemMinionData", ReadEach<BaseUnitData>),
                        LocalDataType::GOLEM_MINION);
    const std::string places = "EnvironmentDataLoader/";
    tables.PinealExplodeItem = ReadFirst<PinealExplodeData>(places + "pinealExplodeData");
    tables.SetLocalData(Rows<PoisonAffectStatData>{ReadFirst<PoisonAffectStatData>(places + "posionData")},
                        LocalDataType::POISON_AFFECT_STAT_DATA);
    tables.SetLocalData(Rows<BleedAffectStatData>{ReadFirst<BleedAffectStatData>(places + "bleedData")},
                        LocalDataType::BLEED_AFFECT_STAT_DATA);
}
