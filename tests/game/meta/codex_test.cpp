#include "../played_screens.h"
#include "base/start_step.h"
#include "base/types/tower_type.h"
#include "design/units/base_unit_data.h"
#include "design/units/enemy_tables.h"
#include "screens/screen_stack.h"

// Reads the codex by taps.
class Codex : public PlayedScreens {
protected:
    Codex() { StartStep::RunAll(); }  // also finds the enemies that are in no wave
    std::string PlayInCodex(const std::string& script) {
        ScreenStack::Instance().OpenMain("EncyclopediaScene");
        return Play("wait EncyclopediaScene/Menu\nrun 0.5\n" + script);
    }
};

TEST_F(Codex, ShowsEnemiesThatThePlayerHasMet) {
    EXPECT_EQ(PlayInCodex("tap Menu/Enemies\nrun 0.2\nexpect EncyclopediaScene/Title Enemies\n"
                          "expect UnitName Snuffer Goblin\nexpect Health/Value 45\n"
                          "tap Unit_3\nrun 0.2\nexpect UnitName ???\nexpect Health/Value ?\n"
                          "expect Description Nobody has drawn this one yet. Look for it on map 3.\n"),
              "");
}

TEST_F(Codex, ShowsTheChosenEnemyAtEachDifficulty) {
    for (CodexEntry& enemy : Profile<CodexProgress>().enemies) enemy.unlocked = 1;
    const auto health = [](const auto& table) { return std::to_string(int(table[1]->health)); };
    EXPECT_EQ(PlayInCodex("tap Menu/Enemies\nrun 0.2\ntap Unit_1\nrun 0.2\ntap Difficulty/Previous\nrun 0.2\n"
                          "expect DifficultyName Hell\nexpect Health/Value " +
                          health(Tables::hellEnemies) +
                          "\ntap Difficulty/Next\nrun 0.2\nexpect DifficultyName Normal\nexpect Health/Value " +
                          health(Tables::enemies) + "\n"),
              "");
}

TEST_F(Codex, ShowsTowersThatThePlayerHasBuilt) {
    Profile<CodexProgress>().UnlockTower(int(TowerType::Barrack), 0);
    EXPECT_EQ(
        PlayInCodex("tap Menu/Towers\nrun 0.2\nexpect UnitName Fletcher's Perch\ngone Stats/Health\ngone Difficulty\n"
                    "tap Unit_6\nrun 0.2\nexpect UnitName Potlid Post\nexpect Health/Value 60\n"
                    "tap Unit_1\nrun 0.2\nexpect UnitName ???\nexpect Damage/Value ?\n"
                    "tap TipsTab\nrun 0.2\nexpect TipName Build at the bend\ntap Tip_2\nrun 0.2\n"
                    "expect TipName Armour and resistance\n"),
        "");
}

TEST_F(Codex, ShowsEachRuneAtAnyRankAndLevel) {
    EXPECT_EQ(
        PlayInCodex("tap Menu/Runes\nrun 0.2\nexpect RuneName Might\nexpect LevelName Level 15\nwait Star_4\n"
                    "tap Rank/Stronger\nrun 0.2\ngone Star_1\nwait Star_0\ntap Rank/Weaker\nrun 0.2\nwait Star_4\n"
                    "tap Rank_2\nrun 0.2\nwait Star_2\ngone Star_3\n"
                    "tap Level/Higher\nrun 0.2\nexpect LevelName Level 0\ntap Rune_11\nrun 0.2\n"
                    "expect RuneName Hex\nexpect LevelName Level 0\n"
                    "tap TipsTab\nrun 0.2\ntap RunesTab\nrun 0.2\nexpect LevelName Level 0\n"),
        "");
}
