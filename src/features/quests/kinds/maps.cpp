#include "battle/battle.h"
#include "battle/battle_events.h"
#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"
#include "player/progress.h"

// A map has three stars for each difficulty: 1 to 3, 4 to 6 and 7 to 9. `stars` is the last star of a difficulty.
// Quests ask for all stars up to that one, achievements only for the first star of the same difficulty.
static bool IsAchievement(const Quest& quest) { return !quest.Row().description.empty(); }
static int StarProgress(const Quest& quest, int stars) {
    const MapItem* map = Profile<Progress>().GetMap(quest.Parameter());
    const int required = IsAchievement(quest) ? stars - ConfigMap::MaxNormalStars + 1 : stars;
    return map && map->stars >= required ? quest.RequiredCount() : 0;
}
static std::string MapText(const Quest& quest, const char* questKey, const char* achievementKey) {
    return Phrases::GetText(IsAchievement(quest) ? achievementKey : questKey,
                            {quest.Parameter() + 1, ConfigMap::MaxNormalStars});
}

static const QuestKind oneMap[] = {
    {"COMPLETE MAP", [](const Quest& quest) { return MapText(quest, "quest/complete_map", "achievement/win_map"); },
     [](const Quest& quest) { return StarProgress(quest, ConfigMap::MaxNormalStars); }, BattleEvents::CompleteMap},
    {"COMPLETE MAP_NIGHTMARE",
     [](const Quest& quest) {
         return MapText(quest, "quest/complete_map_nirghtmare", "achievement/win_map_nightmare");
     },
     [](const Quest& quest) { return StarProgress(quest, ConfigMap::MaxNightmareStars); }, BattleEvents::CompleteMap},
    {"COMPLETE MAP_CHALLENGE",
     [](const Quest& quest) { return MapText(quest, "quest/complete_map_challenge", "achievement/win_map_hell"); },
     [](const Quest& quest) { return StarProgress(quest, ConfigMap::MaxHellStars); }, BattleEvents::CompleteMap},
};

static bool IsCampaign() {
    const GameMode mode = Battle::Current().setup.mode;
    return mode != GameMode::HERO_TRIAL && mode != GameMode::TOURNAMENT;
}

static const QuestKind anyMap[] = {
    {"COMPLETE MAP_CAMPAIGN_ANY", "quest/complete_campaign_any_map", BattleEvents::CompleteMap,
     [](Quest& quest, int map, int) {
         if (IsCampaign() && (quest.Parameter() < 0 || quest.Parameter() == map)) quest.Add(1);
     }},
    {"COMPLETE ANY_MAP_WITH_3_STAR", "quest/complete_any_map_with_3_star", BattleEvents::CompleteMap,
     [](Quest& quest, int, int stars) {  // all three stars of the difficulty
         if (stars == ConfigMap::MaxNormalStars * (1 + int(Battle::Current().setup.difficulty))) quest.Add(1);
     }},
};

template<DifficultyType Difficulty>
static void CountVictory(Quest& quest, bool isVictory) {
    const BattleSetup& battle = Battle::Current().setup;
    if (isVictory && battle.difficulty == Difficulty && (quest.Parameter() < 0 || quest.Parameter() == battle.mapId))
        quest.Add(1);
}

static const QuestKind victories[] = {
    {"PLAY_VICTORY MAP", {}, BattleEvents::FinishGame, CountVictory<DifficultyType::NORMAL>},
    {"PLAY_VICTORY MAP_NIGHTMARE", "quest/pass_campaign_hard", BattleEvents::FinishGame,
     CountVictory<DifficultyType::NIGHTMARE>},
    {"PLAY_VICTORY MAP_CHALLENGE", "quest/pass_campaign_hell", BattleEvents::FinishGame,
     CountVictory<DifficultyType::HELL>},
};
