#include "battle/battle.h"
#include "design/game_tables.h"
#include "design/table.h"
#include "design/units/base_enemy_data.h"
#include "design/units/enemy_tables.h"
#include "design/units/hero_tables.h"
#include "ids/enemy_id.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

static std::string ReturnKey(const std::string& key) { return key; }

TEST(Table, ReadsLinesAsRows) {
    const Table table("t", "id,name,level, note\r\n5,\"a|b\",7\r\n\r\n,no,row\n6,x;y,,last,too,much");
    ASSERT_EQ(table.Size(), 2u);
    int id = 0, level = 3;
    std::string name, note = "kept";
    table[0].Read("id", id), table[0].Read("name", name), table[0].Read("note", note);
    EXPECT_EQ(id, 5);
    EXPECT_EQ(name, "a,b");
    EXPECT_EQ(note, "kept");  // the column's name begins with a blank, and the line has no such cell
    table[1].ReadIfFilled("level", level), table[1].Read("name", name);
    EXPECT_EQ(level, 3);
    EXPECT_EQ(name, "x,y");
    EXPECT_EQ(table[1].Cell(" note"), "last");
    EXPECT_EQ(Table("t", "id\n").Size() + Table("t", "").Size(), 0u);
}

// A copy of all tables, in which a test can break one.
class BrokenTables : public testing::Test {
protected:
    void SetUp() override {
        std::filesystem::remove_all(m_folder);
        std::filesystem::copy("content/tables", m_folder, std::filesystem::copy_options::recursive);
        Table::folder = m_folder;
    }
    void TearDown() override {
        Table::folder = "content/tables";
        std::filesystem::remove_all(m_folder);
    }
    void EditTable(const std::string& file, const std::function<std::string(std::string)>& change) {
        std::ifstream in(m_folder + file);
        const std::string text((std::istreambuf_iterator<char>(in)), {});
        std::ofstream(m_folder + file) << change(text);
    }
    static std::string LoadError(GameTables& data) {
        try {
            data.LoadDesignTables(ReturnKey);
        } catch (const TableError& error) {
            return error.what();
        }
        return "none";
    }
    const std::string m_folder = testing::TempDir() + "broken_tables_" + std::to_string(getpid()) + "/";
};

static std::string ReplaceFirst(std::string text, const std::string& from, const std::string& to) {
    return text.replace(text.find(from), from.size(), to);
}

TEST_F(BrokenTables, AreRefusedWithFileAndLineAndTheOldOnesStay) {
    GameTables data;
    ASSERT_EQ(LoadError(data), "none");
    const struct {
        std::string file, fault;
        std::function<std::string(std::string)> change;
    } cases[] = {
        {"EnemyDataLoader/enemy.csv", ".csv:1: unknown column \"helth\"",
         [](std::string text) { return ReplaceFirst(text, "health", "helth"); }},
        {"EnemyDataLoader/enemy.csv", ".csv:1: expected the names of columns, with commas",
         [](const std::string& text) { return std::regex_replace(text, std::regex(","), ";"); }},
        {"EnemyDataLoader/enemyHard.csv", ".csv:3: id: expected a whole number, found \"one\"",
         [](std::string text) { return ReplaceFirst(text, "\n1,", "\none,"); }},
        {"EnemyDataLoader/enemyHard.csv", ".csv:3: move_speed: expected a number, found \"nan\"",
         [](std::string text) { return ReplaceFirst(text, "\n1,95,0.7,", "\n1,95,nan,"); }},
        {"EnemyDataLoader/enemyHard.csv", ".csv:3: more cells than columns",
         [](std::string text) { return ReplaceFirst(text, "\n1,95,0.7,", "\n1,95,0,7,"); }},
        {"EnemyDataLoader/enemyHard.csv", "rows, found 3",
         [](std::string text) { return text.substr(0, text.find("\n3,") + 1); }},
        {"HeroDataLoader/heroes/4/heroBase.csv", ".csv:2: the file ends within this line",
         [](std::string text) { return text.substr(0, text.size() - 9); }},
        {"MapDataLoader/listMaps/7/mapVariants/0.csv", "wave: expected an earlier wave or the next one",
         [](std::string text) { return ReplaceFirst(text, "\n2,", "\n3,"); }},
        {"InvestBundleDataLoader/invest.csv", ".csv:3: item_id: expected a number that no earlier line has",
         [](std::string text) { return ReplaceFirst(text, "\n1,", "\n0,"); }},
        {"EventDataLoader/premium_check_in_free_1.csv", ".csv:4: item_id: expected a higher number than in all earlier",
         [](const std::string& text) {
             const std::string row = text.substr(text.find('\n') + 2);  // without its number
             return text + "2" + row + "1" + row;
         }},
        {"HeroSkinDataLoader/heroSkinShopCSV.csv", ".csv:11: item_id: expected a higher number than in all earlier",
         [](std::string text) { return ReplaceFirst(text, "\n9,", "\n11,"); }},
        {"EventDataLoader/great_war_shop.csv", ".csv:4: type: expected a cell, found none",
         [](std::string text) { return ReplaceFirst(text, ",18,4.99,watch_2,50,1,0,19", ""); }},
        {"EventDataLoader/great_war_shop.csv", ".csv:4: condition_value: expected a cell, found none",
         [](std::string text) { return ReplaceFirst(text, ",0,19\n", ",0\n"); }},
        {"EventDataLoader/great_war_shop.csv", "pack 1 has a condition that its card cannot name",
         [](std::string text) { return ReplaceFirst(text, ",0,9\n", ",1,9\n"); }},
        {"EventDataLoader/shopIAPData.csv", ".csv:7: spent_quantity: expected a price",
         [](std::string text) { return ReplaceFirst(text, "25,,0,0,25", "25,,0,0,0"); }},
        {"EventDataLoader/shopIAPData.csv", ".csv:8: product_id: expected the store's product",
         [](std::string text) { return ReplaceFirst(text, "shelf_5", ""); }},
        {"ShopDataLoader/saleBundle.csv", ".csv:2: product_id: expected the store's product",
         [](std::string text) { return ReplaceFirst(text, "0.99,0,pack_0", "1,0,"); }},
        {"TrialHeroDataLoader/trialHero.csv", ".csv:8: hero_id: expected a cell",
         [](std::string text) { return text.erase(text.find("\n3,") + 1, text.find("\n3,3") - text.find("\n3,")); }},
        {"ShopDataLoader/saleBundleCondition.csv", ".csv:2: condition_type: expected 0 or 2 to 6",
         [](std::string text) { return ReplaceFirst(text, ",0,9\n", ",1,9\n"); }},
        {"UpgradeDataLoader/towerUpgradeStarRequire.csv", ".csv:2: level_4: expected a cell, found none",
         [](const std::string& text) { return std::regex_replace(text, std::regex(",[^,\n]+\n"), "\n"); }},
        {"VipDataLoader/vipStats.csv", "levels as in vipPrice.csv",
         [](std::string text) { return text.substr(0, text.find("\n5,") + 1); }},
        {"VipDataLoader/vipStats.csv", ".csv:3: item_buff_id: expected a whole number",
         [](std::string text) { return ReplaceFirst(text, "\n1,0", "\n1,"); }},
        {"HeroSkinDataLoader/_heroSkinUnlockCSV.csv", ".csv:2: is_lock: expected True or False",
         [](std::string text) { return ReplaceFirst(text, "False", ""); }},
        {"RuneDataLoader/runeEnhance.csv", "gem_price: expected a whole number",
         [](std::string text) { return ReplaceFirst(text, "@", "@@"); }},
        {"VipDataLoader/vipCrystalMine.csv", "rows, found 7",
         [](std::string text) { return ReplaceFirst(text, "\n10\n", "\n"); }},
    };
    for (const auto& test : cases) {
        std::string before;
        EditTable(test.file, [&](std::string text) { return test.change(before = text); });
        const std::string fault = LoadError(data);
        EXPECT_NE(fault.find(test.file), std::string::npos) << fault;
        EXPECT_NE(fault.find(test.fault), std::string::npos) << fault;
        EXPECT_FALSE(Tables::heroes.RowsIn(data).empty());
        EditTable(test.file, [&](const std::string&) { return before; });
    }
    std::filesystem::remove(m_folder + "ShopDataLoader/gemShop.csv");
    EXPECT_NE(LoadError(data).find("gemShop.csv: missing"), std::string::npos);
}

// Such programs begin files with a mark, fill up short lines with empty cells, and end them like on Windows.
TEST_F(BrokenTables, WorkAfterASpreadsheetProgramHasSavedThem) {
    for (const std::string& name : Table::Names())
        EditTable(name + ".csv", [](const std::string& text) {
            const auto commas = [](const std::string& line) { return std::ranges::count(line, ','); };
            const auto all = commas(text.substr(0, text.find('\n')));
            std::istringstream lines(text);
            std::string saved = "\xEF\xBB\xBF";
            for (std::string line; std::getline(lines, line);)
                saved += line + std::string(size_t(all - commas(line)), ',') + "\r\n";
            return saved;
        });
    GameTables data;
    EXPECT_EQ(LoadError(data), "none");
}

TEST(DesignTables, LoadingAgainKeepsRowsThatAreStillInUse) {
    GameTables data;
    data.LoadDesignTables(ReturnKey);
    const auto old = Tables::enemies.RowsIn(data)[3];
    data.LoadDesignTables([](const std::string& key) { return "new " + key; });
    EXPECT_EQ(old->displayName, "enemy/enemy_name3");
    EXPECT_EQ(Tables::enemies.RowsIn(data)[3]->displayName, "new enemy/enemy_name3");
    EXPECT_EQ(data.configCodex.towerCount, 24);
}

TEST(DesignTables, WavesOfABattle) {
    GameTables& data = GameTables::Instance();
    data.LoadDesignTables(ReturnKey);
    World world;
    Battle& game = Battle::Current();
    game.ReadWaves(data.mapData[0]->GetVariant(7));  // no such variant: reads the first
    EXPECT_GT(game.plan.WaveCount(), 2);
    EXPECT_GT(game.mapWaves.gold, 0);
    EXPECT_EQ(game.plan.EnemyIds(), data.enemiesByMap[0]);
    for (const auto* table : {&Tables::enemies, &Tables::hardEnemies, &Tables::hellEnemies})
        for (const int id : game.plan.EnemyIds()) EXPECT_GT((*table)[id]->health, 0);
}

TEST_F(BrokenTables, WavesCanRepeatEarlierOnesWithMoreHealth) {
    GameTables::Instance().LoadDesignTables(ReturnKey);
    EditTable("cup.csv", [](const std::string&) {
        return "wave,loop,health_increment,no,time,enemy_id,gate,lane,gold,health,time_show_button_next,time_auto_next_"
               "wave\n"
               "0,,20,0,1.5,3,0,2,900,20,1,10\n0,,,1,2,4,1\n1,0,50\n";
    });
    const MapWaves cup = MapWaves::Read("cup", GameTables::Instance().configCodex.enemyCount);
    const auto &first = cup.waves.at(0), &again = cup.waves.at(1);
    ASSERT_EQ(again.size(), 2u);
    EXPECT_FLOAT_EQ(first[0].increase.health, 0.2f);
    EXPECT_FLOAT_EQ(again[0].increase.health, 0.5f);
    EXPECT_EQ(again[0].time, 1.5f);
    EXPECT_EQ(again[0].lane, 2);
    EXPECT_EQ(again[1].lane, -1);
}

// The server checks cup battles against its own list of waves, which must match the game's tables.
TEST(DesignTables, ServerKnowsTheWavesOfTheCup) {
    GameTables& tables = GameTables::Instance();
    tables.LoadDesignTables(ReturnKey);
    const auto server = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cupWaves"];
    ASSERT_EQ(server.size(), tables.tournamentMapData.size());
    for (size_t map = 0; map < server.size(); ++map) {
        const auto played = MapWaves::Read(tables.tournamentMapData[map], tables.configCodex.enemyCount).waves;
        const auto& known = server[map]["waves"];
        const size_t again = server[map]["again"], period = known.size() - again;
        ASSERT_EQ(server[map]["all"], played.size());
        for (size_t wave = 0; wave < played.size(); ++wave) {
            std::map<std::string, int> enemies;
            std::map<int, float> seconds;
            for (const EnemySpawnInfo& spawn : played[wave]) {
                ++enemies[std::to_string(spawn.id)], seconds[spawn.gate] += spawn.time;
                if (spawn.id == EnemyId::WARG_RIDER)
                    ++enemies[std::to_string(EnemyId::ORC)];  // a falling rider leaves an orc, which walks on
            }
            const auto& like = known[wave < known.size() ? wave : again + (wave - known.size()) % period];
            EXPECT_EQ(like[1], nlohmann::json(enemies)) << "map " << map << ", wave " << wave;
            const auto last = std::ranges::max_element(seconds, {}, [](const auto& gate) { return gate.second; });
            EXPECT_NEAR(like[0].get<float>(), last->second, 0.01f) << "map " << map << ", wave " << wave;
        }
    }
}

// Armour does not reduce this damage, so it must stay a small part of the unit's health.
TEST(DesignTables, TheBigPotBurnsOnlyAPartOfAnyHealth) {
    Table::folder = CONTENT "/tables";
    for (const Row pot : Table::Open("BigFireBallSkill/skillData"))
        EXPECT_LE(pot.ReadRequired<float>("burn_damage") * pot.ReadRequired<float>("duration"), 10)
            << "percent of full health";
}
