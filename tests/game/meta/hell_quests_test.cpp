#include "../played_screens.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "features/quests/quest_set.h"

namespace {

enum Id { THREE_STARS, SHOWN_BY_THE_PLATFORM };
std::map<int, QuestItem> records;
bool isAsked = false;
QuestSet quests({.rows =
                     [] {
                         const auto row = [](Id id, const char* goal, const char* description) {
                             auto quest = std::make_shared<QuestItemData>();
                             quest->id = id, quest->goal = goal, quest->description = description;
                             quest->counts = {1}, quest->listRewards = {{}}, quest->victims = {3};
                             return quest;
                         };
                         return Rows<QuestItemData>{row(THREE_STARS, "COMPLETE ANY_MAP_WITH_3_STAR", ""),
                                                    row(SHOWN_BY_THE_PLATFORM, "COMPLETE MAP_CHALLENGE", "fire")};
                     },
                 .record = [](int id) -> QuestItem& { return RecordOf(records, id); },
                 .section = []() -> Section& { return Profile<Progress>(); },
                 .isOpen = [] { return isAsked; }});

}  // namespace

using HellQuests = PlayedScreens;

// All its rules may have been broken: then there is no star, though the map has the six of the other difficulties.
TEST_F(HellQuests, CountTheStarsOfHellAlone) {
    isAsked = true, records.clear();
    quests.Read();
    Battle::Now().setup = {.map = 3, .difficulty = DifficultyType::HELL, .mode = GameMode::CHALLENGE};
    const auto win = [](int stars) {
        Profile<Progress>().GetMap(3)->star = stars;
        BattleNews::CompleteMap.Raise(3, stars);
        return std::pair(quests.Find(THREE_STARS)->IsComplete(), quests.Find(SHOWN_BY_THE_PLATFORM)->IsComplete());
    };
    EXPECT_EQ(win(6), std::pair(false, false));
    EXPECT_EQ(win(7), std::pair(false, true));
    EXPECT_EQ(win(9), std::pair(true, true));
    isAsked = false;
}
