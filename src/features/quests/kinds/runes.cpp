#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "player/heroes/hero_equipment.h"
#include "player/profile.h"
#include "player/runes/rune_events.h"

static void AddOne(Quest& quest) { quest.Add(1); }
static void AddNumber(Quest& quest, int number) { quest.Add(number); }
static constexpr int kFiveStars = 4;  // stars count from 0

static int MaxEquippedRunes(const Quest& quest) {
    return Profile<HeroEquipment>().Runes().MaxRunesOfAnyHero(quest.Parameter());
}

static const QuestKind equipKinds[] = {
    {"EQUIP_RUNE ANY_STARS", "quest/equip_any_rune_for_hero", MaxEquippedRunes, RuneEvents::Equipped},
    {"EQUIP_RUNE STARS",
     [](const Quest& quest) {
         if (quest.Parameter() < 0) return Phrases::GetText("quest/equip_any_rune_for_hero", {quest.RequiredCount()});
         return Phrases::GetText("quest/equip_rune_star_any_hero", {quest.RequiredCount(), quest.Parameter() + 1});
     },
     MaxEquippedRunes, RuneEvents::Equipped},
};

static const QuestKind summonKinds[] = {
    {"SUMMON ANY_RUNE", "quest/summon_any_rune", RuneEvents::Summoned,
     [](Quest& quest, const Runes& runes) { quest.Add(int(runes.size())); }},
    {"SUMMON GOLDEN_RUNE", "quest/summon_golden_rune", RuneEvents::GoldenChestOpened, AddOne},
    {"SUMMON OPEN_RUNE_CHEST", "quest/open_rune_chest", RuneEvents::ChestsOpened, AddNumber},
    {"EARN ANY_RUNE", "quest/earn_any_rune", RuneEvents::Received, [](Quest& quest, int) { quest.Add(1); }},
    {"EARN CRYSTAL_SELL_RUNE", "quest/earn_crystal_sell_rune", RuneEvents::Sold, AddNumber},
};

static const QuestKind enhanceKinds[] = {
    {"ENHANCE ANY_RUNE",
     [](const Quest& quest) {
         if (quest.Parameter() < 1)
             return Phrases::GetText("quest/enhance_any_rune_not_level", {quest.RequiredCount()});
         return Phrases::GetText("quest/enhance_any_rune", {quest.Parameter()});
     },
     RuneEvents::Enhanced,
     [](Quest& quest, const RuneItem& rune, bool) {
         if (quest.Parameter() < 1 || quest.Parameter() == rune.level) quest.Add(1);
     }},
    {"ENHANCE FIVE_STAR_RUNE",
     [](const Quest& quest) { return Phrases::GetText("quest/enhance_five_star_rune", {quest.Parameter()}); },
     RuneEvents::Enhanced,
     [](Quest& quest, const RuneItem& rune, bool isSuccess) {
         if (isSuccess && rune.star == kFiveStars && quest.Parameter() == rune.level) quest.Add(1);
     }},
    {"ENHANCE_FAIL ANY_RUNE", "quest/enhance_fail_any_rune_not_level", RuneEvents::Enhanced,
     [](Quest& quest, const RuneItem&, bool isSuccess) { quest.Add(!isSuccess); }},
    {"COMPOSE ANY_RUNE",
     [](const Quest& quest) {
         if (quest.Parameter() < 0) return Phrases::GetText("quest/compose_any_rune", {quest.RequiredCount()});
         return Phrases::GetText("quest/compose_any_rune_star", {quest.Parameter() + 1, quest.RequiredCount()});
     },
     RuneEvents::Merged,
     [](Quest& quest, const RuneItem& rune) {
         if (quest.Parameter() < 1 || quest.Parameter() == rune.star) quest.Add(1);
     }},
};
