#include "battle/battle.h"
#include "battle/battle_news.h"
#include "cup_data.h"
#include "design/texts/phrases.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"

static const QuestKind quests[] = {
    {"PLAY TOURNAMENT", "quest/play_tournament", BattleNews::FinishGame,
     [](Quest& quest, bool) {
         if (Battle::Now().setup.mode == GameMode::TOURNAMENT) quest.Add(1);
     }},
    {"COUNT TOURNAMENT_RANK",
     [](const Quest& quest) {
         const std::string rank = Phrases::GetText("social/tournament_rank_" + std::to_string(quest.Victim()));
         return Phrases::GetText("quest/quest_achieve_rank", {rank});
     },
     [](const Quest& quest) { return Profile<CupData>().rank >= quest.Victim() ? quest.Target() : 0; }},
};
