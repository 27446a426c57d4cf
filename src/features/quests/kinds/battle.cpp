#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/map_controller.h"
#include "battle/scenery/last_guest.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "features/quests/battle_deeds.h"
#include "features/quests/quest_kind.h"
#include "player/analytics_data.h"
#include "player/profile.h"

// What is done again and again is known when the battle is over. If the player has left it, only kills by towers count
// of that, and towers where the quest says that every single one counts.
static constexpr int kEveryTower = 99;  // quests of a higher order
static bool CountsEveryTower(const Quest& quest) { return quest.Row().order > kEveryTower; }

static std::string KillWords(const Quest& quest) {
    if (quest.Victim() < 0) return Phrases::GetText("quest/kill_enemy", {quest.Target()});
    const std::string name = Phrases::GetText("enemy/enemy_name" + std::to_string(quest.Victim()));
    return Phrases::GetText("quest/kill_enemy_", {name, quest.Target()});
}
static std::string KillByWords(const Quest& quest) {
    static constexpr const char* names[] = {"archer", "barrack", "mage", "golem"};  // by BattleDeeds::Killer
    const size_t killer = std::min(size_t(std::max(quest.Victim(), 0)), std::size(names) - 1);
    const std::string name = Phrases::GetText(std::string("quest/") + names[killer] + "_name");
    return Phrases::GetText("quest/kill_enemy_with_", {quest.Target(), name});
}

// A last guest is in no wave.
static bool HadBoss() {
    const Battle& battle = Battle::Now();
    return EnemyKind::HasBoss(battle.plan) || (battle.map && battle.map->Get<LastGuest>());
}

static const QuestKind kills[] = {
    {"KILL ENEMY", KillWords, BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {
         if (deeds.WasFoughtOut()) quest.Add(deeds.KillsOf(quest.Victim()));
     }},
    {"KILL_BY TOWER", KillByWords, BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {
         for (int killer = BattleDeeds::ARCHER; killer < BattleDeeds::OTHER; ++killer)
             if (quest.Victim() < 0 || quest.Victim() == killer) quest.Add(deeds.killsBy[size_t(killer)]);
     }},
    {"KILL ANY_BOSS", "quest/kill_anyboss", BattleNews::CompleteMap,
     [](Quest& quest, int, int) {
         if (HadBoss()) quest.Add(1);
     }},
    {"KILL ANY_BOSS_MOON_MAP_HELL", "quest/kill_any_boss_moon_world_hell_mode", BattleNews::CompleteMap,
     [](Quest& quest, int, int) {
         if (Battle::Now().setup.mode == GameMode::CHALLENGE && HadBoss() &&
             Battle::Now().setup.map >= ConfigStatics::NUMBER_MAP_WORLDMAP_0)
             quest.Add(1);
     }},
};

static const QuestKind towers[] = {
    {"BUILD TOWER", "quest/build_tower", BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {
         if (deeds.WasFoughtOut() || CountsEveryTower(quest)) quest.Add(deeds.towersBuilt);
     }},
    {"BUILD MAGE_TOWER", "quest/build_mage_tier3", BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {
         if (CountsEveryTower(quest)) return quest.Add(deeds.towersBuilt);
         if (!deeds.WasFoughtOut()) return;
         const std::vector<int>& wanted = quest.Row().victims;
         quest.Add(int(std::ranges::count_if(
             deeds.mageTowers, [&](int tower) { return wanted.empty() || std::ranges::count(wanted, tower) > 0; })));
     }},
    {"SELL TOWER", "quest/sell_tower", BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {  // all in one battle; of a lower order it never ends
         quest.SetCount(CountsEveryTower(quest) ? deeds.towersSold : 0);
     }},
    {"COUNT WAVE", "quest/call_all_waves", BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {
         if (deeds.WasFoughtOut()) quest.SetCount(deeds.wavesOnTheirOwn == 0);
     }},
    {"SURVIVAL HERO", "quest/no_hero_fallen", BattleDeeds::Ended,
     [](Quest& quest, const BattleDeeds& deeds) {
         if (!deeds.WasFoughtOut()) return;
         const int inRow = Profile<AnalyticsData>().passMapHeroNotDeads;  // the first may have been on another device
         quest.SetCount(inRow > 0 ? std::max(inRow, quest.Count() + 1) : 0);
     }},
};

static const QuestKind deeds[] = {
    {"USE ITEM",
     [](const Quest& quest) {
         if (quest.Victim() < 0) return Phrases::GetText("quest/use_power_item", {quest.Target()});
         const std::string name = Phrases::GetText("shop/item_name" + std::to_string(quest.Victim()));
         return Phrases::GetText("quest/use_power_item_", {name, quest.Target()});
     },
     BattleNews::UseItem,
     [](Quest& quest, int id, int) {
         if (quest.Victim() < 0 || quest.Victim() == id) quest.Add(1);
     }},
    {"CAST HERO", "quest/case_ulti_hero", BattleNews::HeroSkill, [](Quest& quest, int) { quest.Add(1); }},
    {"PLAY PLAY", "quest/play_game", BattleNews::FinishGame, [](Quest& quest, bool) { quest.Add(1); }},
    {"PLAY TRIAL_HERO", "quest/play_trial_hero", BattleNews::FinishGame,
     [](Quest& quest, bool) {
         if (Battle::Now().setup.mode == GameMode::HERO_TRIAL) quest.Add(1);
     }},
    {"PLAY_VICTORY TRIAL_HERO", "quest/win_trial_hero", BattleNews::FinishGame,
     [](Quest& quest, bool isVictory) {
         if (isVictory && Battle::Now().setup.mode == GameMode::HERO_TRIAL) quest.Add(1);
     }},
};
