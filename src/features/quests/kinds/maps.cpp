#include "battle/battle.h"
#include "battle/battle_news.h"
#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"
#include "player/progress.h"

// All three stars of a map: the first, second or third three of all that it has. For what the platform shows, a victory
// is enough.
static int HasStars(const Quest& quest, int stars) {
    const MapItem* map = Profile<Progress>().GetMap(quest.Victim());
    const bool isShown = !quest.Row().description.empty();
    return map && map->star >= (isShown ? stars - ConfigMap::MaxNumberStarNormal + 1 : stars) ? quest.Target() : 0;
}
static std::string MapWords(const Quest& quest, const char* key) {
    return Phrases::GetText(key, {quest.Victim() + 1, ConfigMap::MaxNumberStarNormal});
}

static const QuestKind oneMap[] = {
    {"COMPLETE MAP", [](const Quest& quest) { return MapWords(quest, "quest/complete_map"); },
     [](const Quest& quest) { return HasStars(quest, ConfigMap::MaxNumberStarNormal); }, BattleNews::CompleteMap},
    {"COMPLETE MAP_NIGHTMARE", [](const Quest& quest) { return MapWords(quest, "quest/complete_map_nirghtmare"); },
     [](const Quest& quest) { return HasStars(quest, ConfigMap::MaxNumberStarNightmare); }, BattleNews::CompleteMap},
    {"COMPLETE MAP_CHALLENGE", [](const Quest& quest) { return MapWords(quest, "quest/complete_map_challenge"); },
     [](const Quest& quest) { return HasStars(quest, ConfigMap::MaxNumberStarChallenge); }, BattleNews::CompleteMap},
};

static bool IsCampaign() {
    const GameMode mode = Battle::Now().setup.mode;
    return mode != GameMode::HERO_TRIAL && mode != GameMode::TOURNAMENT;
}

static const QuestKind anyMap[] = {
    {"COMPLETE MAP_CAMPAIGN_ANY", "quest/complete_campaign_any_map", BattleNews::CompleteMap,
     [](Quest& quest, int map, int) {
         if (IsCampaign() && (quest.Victim() < 0 || quest.Victim() == map)) quest.Add(1);
     }},
    {"COMPLETE ANY_MAP_WITH_3_STAR", "quest/complete_any_map_with_3_star", BattleNews::CompleteMap,
     [](Quest& quest, int, int stars) {  // on Hell a victory may bring none
         if (stars == ConfigMap::MaxNumberStarNormal * (1 + int(Battle::Now().setup.difficulty))) quest.Add(1);
     }},
};

template<DifficultyType Difficulty>
static void CountVictory(Quest& quest, bool isVictory) {
    const BattleSetup& battle = Battle::Now().setup;
    if (isVictory && battle.difficulty == Difficulty && (quest.Victim() < 0 || quest.Victim() == battle.map))
        quest.Add(1);
}

static const QuestKind victories[] = {
    {"PLAY_VICTORY MAP", {}, BattleNews::FinishGame, CountVictory<DifficultyType::NORMAL>},
    {"PLAY_VICTORY MAP_NIGHTMARE", "quest/pass_campaign_hard", BattleNews::FinishGame,
     CountVictory<DifficultyType::NIGHTMARE>},
    {"PLAY_VICTORY MAP_CHALLENGE", "quest/pass_campaign_hell", BattleNews::FinishGame,
     CountVictory<DifficultyType::HELL>},
};
