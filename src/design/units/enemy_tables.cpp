#include "enemy_tables.h"

#include "design/loaders.h"

static constexpr int kMaxSkills = 11;

static std::vector<EnemySkillLevels> ReadSkills(int enemy) {
    std::vector<EnemySkillLevels> skills;
    for (int i = 0; i < kMaxSkills; ++i) {
        const std::string name =
            "EnemyDataLoader/enemySkills/enemy" + std::to_string(enemy) + "_skill" + std::to_string(i);
        if (Table::Exists(name))  // a row for each difficulty
            skills.push_back(ReadChecked(
                name, [](const Table& table) { return EnemySkillLevels(table); }, 3));
    }
    return skills;
}

static constexpr size_t kMaxMissingEnemies = 5;  // if more are missing, the table is damaged

// The tables of the harder difficulties may lack the newest enemies. These are copied from the normal table, with
// health and damage raised as for the other enemies on average.
static void AddMissingEnemies(MutableRows<BaseEnemyData>& list, const MutableRows<BaseEnemyData>& normal,
                              EnemyDataType type) {
    static constexpr float BaseEnemyData::*numbers[] = {&BaseEnemyData::health, &BaseEnemyData::maxDamage};
    std::array<float, 2> ratios{};
    for (size_t i = 0; i < ratios.size(); ++i) {
        float sum = 0, normalSum = 0;
        for (size_t id = 0; id < list.size(); ++id) {
            sum += (*list[id]).*numbers[i];
            normalSum += (*normal[id]).*numbers[i];
        }
        ratios[i] = normalSum > 0 ? sum / normalSum : 1;
    }
    while (list.size() < normal.size()) {
        auto enemy = std::make_shared<BaseEnemyData>(*normal[list.size()]);
        enemy->enemyDataType = type;
        enemy->health = std::round(enemy->health * ratios[0]);
        for (float BaseEnemyData::*damage : {&BaseEnemyData::minDamage, &BaseEnemyData::maxDamage,
                                             &BaseEnemyData::minRangedDamage, &BaseEnemyData::maxRangedDamage})
            (*enemy).*damage = std::round((*enemy).*damage * ratios[1]);
        list.push_back(enemy);
    }
}

void LoadEnemies(DesignTables& tables, const TextLookup& text) {
    const struct {
        const DesignTable<BaseEnemyData>& table;
        EnemyDataType type;
    } kinds[] = {{Tables::enemies, EnemyDataType::NORMAL},
                 {Tables::hardEnemies, EnemyDataType::NIGHTMARE},
                 {Tables::hellEnemies, EnemyDataType::CHALLENGE},
                 // In the cup, enemies have the skills of the hardest difficulty.
                 {Tables::cupEnemies, EnemyDataType::CHALLENGE}};
    // Set the count first, since LoadMaps needs it even if this function throws.
    tables.configCodex.enemyCount = int(Table::Open(Tables::enemies.file).Size());
    std::vector<std::vector<EnemySkillLevels>> skills;
    MutableRows<BaseEnemyData> normal;
    for (const auto& kind : kinds) {
        const auto read = [&](const Table& table) {
            table.CheckFullLines();
            MutableRows<BaseEnemyData> list;
            for (const Row row : table) {
                auto enemy = std::make_shared<BaseEnemyData>(kind.type);
                enemy->ParseData(row);
                if (enemy->id != int(list.size()))
                    row.ThrowError("id", "the row's position " + std::to_string(list.size()));
                if (normal.empty()) skills.push_back(ReadSkills(enemy->id));
                else if (list.size() >= normal.size()) row.ThrowError("id", "an enemy of enemy.csv");
                enemy->displayName = text("enemy/enemy_name" + std::to_string(enemy->id));
                list.push_back(enemy);
            }
            return list;
        };
        const size_t least = std::max(skills.size(), kMaxMissingEnemies + 1) - kMaxMissingEnemies;
        auto list = ReadChecked(kind.table.file, read, least);
        if (normal.empty()) normal = list;
        AddMissingEnemies(list, normal, kind.type);
        for (size_t id = 0; id < list.size(); ++id) list[id]->SetSkills(skills[id]);
        kind.table.SetRows(tables, {list.begin(), list.end()});
    }
}
