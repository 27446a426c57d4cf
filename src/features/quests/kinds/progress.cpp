#include "player/progress.h"
#include "battle/battle_events.h"
#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "features/upgrades/upgrade_tree.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/shop/purchases.h"

static const QuestKind heroes[] = {
    {"COUNT HERO", "quest/owner_hero", [](const Quest&) { return Profile<Progress>().CountUnlockedHeroes(); },
     Progress::HeroUnlocked},
    {"BUY HERO", "quest/buy_hero",
     [](const Quest&) {  // without the first hero, which every player has
         const auto heroes = Profile<Progress>().GetHeroes();
         return int(std::count_if(heroes.begin() + !heroes.empty(), heroes.end(), std::mem_fn(&HeroItem::IsUnlocked)));
     },
     Progress::HeroUnlocked},
    {"COUNT ANY_HERO_LEVEL",
     [](const Quest& quest) {
         return Phrases::GetText("quest/have_hero_level", {quest.RequiredCount(), quest.Parameter() + 1});
     },
     [](const Quest& quest) { return Profile<Progress>().CountHeroesAbove(quest.Parameter()); }, HeroItem::LevelledUp},
};

template<bool (Progress::*IsComplete)() const>
static int ProgressIfComplete(const Quest& quest) {
    return (Profile<Progress>().*IsComplete)() ? quest.RequiredCount() : 0;
}
// Counts all bought steps, since a tree has too few steps to buy new ones for every daily quest.
template<std::vector<Upgrade> Progress::*Lines>
static int CountUpgradeSteps(const Quest&) {
    int steps = 0;
    for (const Upgrade& line : Profile<Progress>().*Lines) steps += line.level;
    return steps;
}

static const QuestKind upgrades[] = {
    {"UPGRADE STAR_SILVER", "quest/upgrade_star_silver", CountUpgradeSteps<&Progress::towerUpgrades>,
     UpgradeTree::BoughtForSilver},
    {"UPGRADE STAR_GOLD", "quest/upgrade_star_gold", CountUpgradeSteps<&Progress::powerItemUpgrades>,
     UpgradeTree::BoughtForGold},
    {"UPGRADE STAR_PURPLE", "quest/upgrade_star_purple", CountUpgradeSteps<&Progress::purpleTowerUpgrades>,
     UpgradeTree::BoughtForViolet},
    {"COMPLETE COMPLETE_STAR_SILVER", "quest/quest_complete_upgrade_silver_star",
     ProgressIfComplete<&Progress::HasAllSilverUpgrades>, UpgradeTree::BoughtForSilver},
    {"COMPLETE COMPLETE_STAR_GOLD", "quest/quest_complete_upgrade_gold_star",
     ProgressIfComplete<&Progress::HasAllGoldUpgrades>, UpgradeTree::BoughtForGold},
    {"COMPLETE COMPLETE_STAR_PURPLE", "quest/quest_complete_upgrade_purple_star",
     ProgressIfComplete<&Progress::HasAllPurpleUpgrades>, UpgradeTree::BoughtForViolet},
    {"UPGRADE CRYSTAL_MINE", "quest/upgrade_crystal_mine", [](const Quest&) { return Profile<MineData>().Level(); },
     MineData::LevelledUp},
};

static const QuestKind money[] = {
    {"SPENT GEM", "quest/spent_gem", Money::GemsSpent, [](Quest& quest, int gems) { quest.Add(gems); }},
    {"SPENT CRYSTAL", "quest/spent_crystal", Money::CrystalsSpent,
     [](Quest& quest, int crystals) { quest.Add(crystals); }},
    {"BUY ITEM", "quest/buy_power_item", Progress::ItemsReceived,
     [](Quest& quest, int, int number) { quest.Add(number); }},
    {"PURCHASE IAP_QUEST", "quest/quest_iap", Purchases::Paid, [](Quest& quest, const ShopItemData&) { quest.Add(1); }},
    {"COUNT STARS", "quest/win_stars", [](const Quest&) { return Profile<Money>().NormalStars(); },
     BattleEvents::CompleteMap},
    {"COUNT VIP", "quest/quest_require_vip",
     [](const Quest& quest) { return Profile<Money>().IsVip() ? quest.RequiredCount() : 0; }, Money::VipChanged},
};
