#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/map_controller.h"
#include "battle/scenery/late_boss_event.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "features/quests/battle_summary.h"
#include "features/quests/quest_kind.h"
#include "player/analytics_data.h"
#include "player/profile.h"

// Quests that use BattleSummary::Ended count once, after the battle, and only if the player has not left it. Two kinds
// also count battles that the player has left: KILL_BY quests, and tower quests with CountsEveryTower.
static constexpr int kMaxNormalOrder = 99;  // quests of a higher order count every tower
static bool CountsEveryTower(const Quest& quest) { return quest.Row().order > kMaxNormalOrder; }

static std::string KillText(const Quest& quest) {
    if (quest.Parameter() < 0) return Phrases::GetText("quest/kill_enemy", {quest.RequiredCount()});
    const std::string name = Phrases::GetText("enemy/enemy_name" + std::to_string(quest.Parameter()));
    return Phrases::GetText("quest/kill_enemy_", {name, quest.RequiredCount()});
}
static std::string KillByText(const Quest& quest) {
    static constexpr const char* names[] = {"archer", "barrack", "mage", "golem"};  // by BattleSummary::Killer
    const size_t killer = std::min(size_t(std::max(quest.Parameter(), 0)), std::size(names) - 1);
    const std::string name = Phrases::GetText(std::string("quest/") + names[killer] + "_name");
    return Phrases::GetText("quest/kill_enemy_with_", {quest.RequiredCount(), name});
}

// A LateBossEvent spawns a boss that no wave contains.
static bool HadBoss() {
    const Battle& battle = Battle::Current();
    return EnemyKind::HasBoss(battle.plan) || (battle.map && battle.map->Get<LateBossEvent>());
}

static const QuestKind kills[] = {
    {"KILL ENEMY", KillText, BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {
         if (summary.WasFinished()) quest.Add(summary.KillsOf(quest.Parameter()));
     }},
    {"KILL_BY TOWER", KillByText, BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {
         for (int killer = BattleSummary::ARCHER; killer < BattleSummary::OTHER; ++killer)
             if (quest.Parameter() < 0 || quest.Parameter() == killer) quest.Add(summary.killsBy[size_t(killer)]);
     }},
    {"KILL ANY_BOSS", "quest/kill_anyboss", BattleEvents::CompleteMap,
     [](Quest& quest, int, int) {
         if (HadBoss()) quest.Add(1);
     }},
    {"KILL ANY_BOSS_MOON_MAP_HELL", "quest/kill_any_boss_moon_world_hell_mode", BattleEvents::CompleteMap,
     [](Quest& quest, int, int) {
         if (Battle::Current().setup.mode == GameMode::CHALLENGE && HadBoss() &&
             Battle::Current().setup.mapId >= ConfigStatics::FIRST_WORLD_MAP_COUNT)
             quest.Add(1);
     }},
};

static const QuestKind towers[] = {
    {"BUILD TOWER", "quest/build_tower", BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {
         if (summary.WasFinished() || CountsEveryTower(quest)) quest.Add(summary.towersBuilt);
     }},
    {"BUILD MAGE_TOWER", "quest/build_mage_tier3", BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {
         if (CountsEveryTower(quest)) return quest.Add(summary.towersBuilt);
         if (!summary.WasFinished()) return;
         const std::vector<int>& wanted = quest.Row().targetIds;
         quest.Add(int(std::ranges::count_if(
             summary.mageTowers, [&](int tower) { return wanted.empty() || std::ranges::count(wanted, tower) > 0; })));
     }},
    {"SELL TOWER", "quest/sell_tower", BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {  // in a single battle; quests of a normal order stay at 0
         quest.SetCount(CountsEveryTower(quest) ? summary.towersSold : 0);
     }},
    {"COUNT WAVE", "quest/call_all_waves", BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {
         if (summary.WasFinished()) quest.SetCount(summary.wavesNotCalledEarly == 0);
     }},
    {"SURVIVAL HERO", "quest/no_hero_fallen", BattleSummary::Ended,
     [](Quest& quest, const BattleSummary& summary) {
         if (!summary.WasFinished()) return;
         const int streak = Profile<AnalyticsData>().battlesWithoutHeroDeath;  // counts only this device's battles
         quest.SetCount(streak > 0 ? std::max(streak, quest.Count() + 1) : 0);
     }},
};

static const QuestKind actions[] = {
    {"USE ITEM",
     [](const Quest& quest) {
         if (quest.Parameter() < 0) return Phrases::GetText("quest/use_power_item", {quest.RequiredCount()});
         const std::string name = Phrases::GetText("shop/item_name" + std::to_string(quest.Parameter()));
         return Phrases::GetText("quest/use_power_item_", {name, quest.RequiredCount()});
     },
     BattleEvents::UseItem,
     [](Quest& quest, int id, int) {
         if (quest.Parameter() < 0 || quest.Parameter() == id) quest.Add(1);
     }},
    {"CAST HERO", "quest/case_ulti_hero", BattleEvents::HeroSkillCast, [](Quest& quest, int) { quest.Add(1); }},
    {"PLAY PLAY", "quest/play_game", BattleEvents::FinishGame, [](Quest& quest, bool) { quest.Add(1); }},
    {"PLAY TRIAL_HERO", "quest/play_trial_hero", BattleEvents::FinishGame,
     [](Quest& quest, bool) {
         if (Battle::Current().setup.mode == GameMode::HERO_TRIAL) quest.Add(1);
     }},
    {"PLAY_VICTORY TRIAL_HERO", "quest/win_trial_hero", BattleEvents::FinishGame,
     [](Quest& quest, bool isVictory) {
         if (isVictory && Battle::Current().setup.mode == GameMode::HERO_TRIAL) quest.Add(1);
     }},
};
