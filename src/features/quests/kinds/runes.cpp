#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "player/heroes/accessory.h"
#include "player/profile.h"
#include "player/runes/rune_news.h"

static void AddOne(Quest& quest) { quest.Add(1); }
static void AddNumber(Quest& quest, int number) { quest.Add(number); }
static constexpr int kFiveStars = 4;  // stars count from 0

static int MostWorn(const Quest& quest) {
    return Profile<Accessory>().Runes().GetMaxNumberRunesAllSetAnyHero(quest.Victim());
}

static const QuestKind worn[] = {
    {"EQUIP_RUNE ANY_STARS", "quest/equip_any_rune_for_hero", MostWorn, RuneNews::Worn},
    {"EQUIP_RUNE STARS",
     [](const Quest& quest) {
         if (quest.Victim() < 0) return Phrases::GetText("quest/equip_any_rune_for_hero", {quest.Target()});
         return Phrases::GetText("quest/equip_rune_star_any_hero", {quest.Target(), quest.Victim() + 1});
     },
     MostWorn, RuneNews::Worn},
};

static const QuestKind won[] = {
    {"SUMMON ANY_RUNE", "quest/summon_any_rune", RuneNews::Summoned,
     [](Quest& quest, const Runes& runes) { quest.Add(int(runes.size())); }},
    {"SUMMON GOLDEN_RUNE", "quest/summon_golden_rune", RuneNews::GoldenChestOpened, AddOne},
    {"SUMMON OPEN_RUNE_CHEST", "quest/open_rune_chest", RuneNews::ChestsOpened, AddNumber},
    {"EARN ANY_RUNE", "quest/earn_any_rune", RuneNews::Received, [](Quest& quest, int) { quest.Add(1); }},
    {"EARN CRYSTAL_SELL_RUNE", "quest/earn_crystal_sell_rune", RuneNews::Sold, AddNumber},
};

static const QuestKind made[] = {
    {"ENHANCE ANY_RUNE",
     [](const Quest& quest) {
         if (quest.Victim() < 1) return Phrases::GetText("quest/enhance_any_rune_not_level", {quest.Target()});
         return Phrases::GetText("quest/enhance_any_rune", {quest.Victim()});
     },
     RuneNews::Enhanced,
     [](Quest& quest, const RuneItem& rune, bool) {
         if (quest.Victim() < 1 || quest.Victim() == rune.level) quest.Add(1);
     }},
    {"ENHANCE FIVE_STAR_RUNE",
     [](const Quest& quest) { return Phrases::GetText("quest/enhance_five_star_rune", {quest.Victim()}); },
     RuneNews::Enhanced,
     [](Quest& quest, const RuneItem& rune, bool isSuccess) {
         if (isSuccess && rune.star == kFiveStars && quest.Victim() == rune.level) quest.Add(1);
     }},
    {"ENHANCE_FAIL ANY_RUNE", "quest/enhance_fail_any_rune_not_level", RuneNews::Enhanced,
     [](Quest& quest, const RuneItem&, bool isSuccess) { quest.Add(!isSuccess); }},
    {"COMPOSE ANY_RUNE",
     [](const Quest& quest) {
         if (quest.Victim() < 0) return Phrases::GetText("quest/compose_any_rune", {quest.Target()});
         return Phrases::GetText("quest/compose_any_rune_star", {quest.Victim() + 1, quest.Target()});
     },
     RuneNews::Composed,
     [](Quest& quest, const RuneItem& rune) {
         if (quest.Victim() < 1 || quest.Victim() == rune.star) quest.Add(1);
     }},
};
