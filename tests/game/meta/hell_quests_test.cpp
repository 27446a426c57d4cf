#include "../played_screens.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "features/quests/quest_set.h"

namespace {

enum Id { THREE_STARS, SHOWN_BY_THE_PLATFORM };
std::map<int, QuestProgress> questProgress;
bool isQuestSetOpen = false;
QuestSet testQuests({.rows =
                         [] {
                             const auto row = [](Id id, const char* goal, const char* description) {
                                 auto quest = std::make_shared<QuestItemData>();
                                 quest->id = id, quest->goal = goal, quest->description = description;
                                 quest->counts = {1}, quest->stepRewards = {{}}, quest->targetIds = {3};
                                 return quest;
                             };
                             return Rows<QuestItemData>{row(THREE_STARS, "COMPLETE ANY_MAP_WITH_3_STAR", ""),
                                                        row(SHOWN_BY_THE_PLATFORM, "COMPLETE MAP_CHALLENGE", "fire")};
                         },
                     .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(questProgress, id); },
                     .section = []() -> Section& { return Profile<Progress>(); },
                     .isOpen = [] { return isQuestSetOpen; }});

}  // namespace

using HellQuests = PlayedScreens;

// A victory in hell that breaks all rules brings no star, but the map has the six stars of the other difficulties.
TEST_F(HellQuests, CountTheStarsOfHellAlone) {
    isQuestSetOpen = true, questProgress.clear();
    testQuests.Reload();
    Battle::Current().setup = {.mapId = 3, .difficulty = DifficultyType::HELL, .mode = GameMode::CHALLENGE};
    const auto win = [](int stars) {
        Profile<Progress>().GetMap(3)->stars = stars;
        BattleEvents::CompleteMap.Raise(3, stars);
        return std::pair(testQuests.Find(THREE_STARS)->IsComplete(),
                         testQuests.Find(SHOWN_BY_THE_PLATFORM)->IsComplete());
    };
    EXPECT_EQ(win(6), std::pair(false, false));
    EXPECT_EQ(win(7), std::pair(false, true));
    EXPECT_EQ(win(9), std::pair(true, true));
    isQuestSetOpen = false;
}
