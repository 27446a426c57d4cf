#include "battle/battle.h"
#include "battle/battle_events.h"
#include "cup_data.h"
#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"

static const QuestKind quests[] = {
    {"PLAY TOURNAMENT", "quest/play_tournament", BattleEvents::FinishGame,
     [](Quest& quest, bool) {
         if (Battle::Current().setup.mode == GameMode::TOURNAMENT) quest.Add(1);
     }},
    {"COUNT TOURNAMENT_RANK",
     [](const Quest& quest) {
         const std::string rank = Phrases::GetText("social/tournament_rank_" + std::to_string(quest.Parameter()));
         return Phrases::GetText("quest/quest_achieve_rank", {rank});
     },
     [](const Quest& quest) {
         const int wanted = quest.Parameter();  // -1: the row names no rank
         return wanted >= 0 && Profile<CupData>().rank >= wanted ? quest.RequiredCount() : 0;
     }},
};
