// Measures what the event handlers for an enemy's death cost, in nanoseconds: without quests that count kills, and with
// two hundred. Both times should be equal, since quests receive a battle's kills only at its end.
#include "base/local_storage.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "design/design_table.h"
#include "design/game_tables.h"
#include "features/quests/quest_lists.h"
#include "features/quests/quest_records.h"
#include "player/profile.h"

#include <chrono>
#include <cstdio>

static size_t questCount = 0;

static const DesignTable<QuestItemData> dailyQuests("QuestDataLoader/daily_quests");
static QuestSet deathQuests({.rows =
                                 [] {
                                     Rows<QuestItemData> rows;
                                     for (const auto& row : dailyQuests)
                                         if (row->HasGoal("KILL")) rows.assign(questCount, row);
                                     return rows;
                                 },
                             .progress = [](int id) -> QuestProgress& {
                                 return GetOrAddProgress(Profile<LastingQuestData>().quests, id);
                             },
                             .section = []() -> Section& { return Profile<LastingQuestData>(); }});

int main() {
    GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; });
    const LocalStorage settings;
    World world;
    PlayerProfile::Instance().LoadData();
    Node& node = Node::Make("enemy");
    node.SetActive(false);
    BaseEnemy& enemy = node.Add<BaseEnemy>();
    enemy.id = 0;
    constexpr int kDeaths = 100'000, kRounds = 20;
    std::map<size_t, double> fastest;
    for (int round = 0; round < 2 * kRounds; ++round) {
        questCount = round % 2 ? 200 : 0;
        deathQuests.Reload();
        BattleEvents::StartGame.Raise();
        const auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < kDeaths; ++i) BattleEvents::EnemyKilled.Raise(&enemy, &enemy);
        const std::chrono::duration<double, std::nano> took = std::chrono::steady_clock::now() - start;
        double& least = fastest.try_emplace(deathQuests.Quests().size(), took.count()).first->second;
        least = std::min(least, took.count());
        BattleEvents::FinishGame.Raise(true);
    }
    for (const auto& [number, took] : fastest) std::printf("death_with_%zu_quests_ns %.1f\n", number, took / kDeaths);
}
