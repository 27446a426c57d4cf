// Tests that a game goes on unchanged on another device.
#include "features/quests/battle_summary.h"
#include "features/quests/quest.h"
#include "features/quests/quest_set.h"
#include "player/sections.h"
#include "profile_fixture.h"

#include <set>

// Changes all values of a document, so that it differs from any new player's.
static json ChangeAllValues(json value) {
    if (value.is_structured()) {
        for (json& member : value) member = ChangeAllValues(member);
    } else if (value.is_boolean()) value = !value;
    else if (value.is_number_integer()) value = value.get<int64_t>() + 1;
    else if (value.is_string()) value = value.get<std::string>() + "1";
    return value;
}

// There is no AutoSaver, so that the storage holds exactly what the copy has brought.
struct OtherDevice : testing::Test {
    OtherDevice() { LoadTables(), PlayerProfile::Unload(); }
    ~OtherDevice() override { PlayerProfile::Unload(); }
    void MoveToOtherDevice() {
        copy = json::parse(PlayerProfile::Instance().MakeCloudCopy());
        other = std::make_unique<LocalStorage>();
        PlayerProfile::Unload();
        ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy.dump()));
    }
    LocalStorage settings;
    World world;
    std::unique_ptr<LocalStorage> other;
    json copy;
};

TEST_F(OtherDevice, HasAllSectionsButThoseOfTheDevice) {
    const std::set<std::string> own{"", "setting", "analytics_data", "tutorial_data", "version_update_data"};
    for (const auto& section : MakeSections())
        if (!section->key.empty())
            settings.SetString(section->key, ChangeAllValues(SavedFields::Write(*section)).dump());
    PlayerProfile::Instance().LoadData();
    PlayerProfile::Instance().RefreshData();
    MoveToOtherDevice();
    for (const auto& section : MakeSections())
        if (!own.contains(section->key)) {
            EXPECT_TRUE(other->Has(section->key)) << section->key;
        }
    json there = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    there["11"] = copy["11"];  // where and when it was made
    for (const auto& [name, value] : copy.items()) EXPECT_EQ(there[name], value) << name;
}

TEST_F(OtherDevice, KnowsWhatThePlayerHasSeen) {
    Profile<TutorialData>().SetLastMapStoryShown(1);
    settings.SetInt("tut_hero_offer", 1);
    settings.SetInt("language_local", 3);
    MoveToOtherDevice();
    EXPECT_TRUE(Profile<TutorialData>().HasShownLastMapStory());
    EXPECT_EQ(other->GetInt("tut_hero_offer"), 1);
    copy["notes"] = {{"language_local", 3}, {"player_secret", "mine"}, {"tut_hero_room", {1}}};
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy.dump()));
    for (const char* key : {"language_local", "player_secret", "tut_hero_room"}) EXPECT_FALSE(other->Has(key)) << key;
}

TEST_F(OtherDevice, KeepsDataThatOnlyANewerVersionKnows) {
    json newer = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    newer["zeppelin"] = {{"fuel", 3}};
    newer["mo"]["zeppelins"] = 2, newer["mo"]["g"] = 77;
    newer["notes"]["zeppelin_seen"] = 1;
    newer["0"]["01"]["0"] = {{"00", {0, 7}}, {"01", 7}};  // a hero with a skin that this version lacks
    const std::map<std::string, size_t> known{{"he", newer["i"]["he"].size()}, {"ma", newer["i"]["ma"].size()}};
    for (const auto& [list, count] : known)  // two heroes and two maps that this version lacks
        for (size_t id : {count, count + 1}) newer["i"][list].push_back({{"i", id}, {"un", 1}, {"le", 9}, {"s", 3}});
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(newer.dump()));
    PlayerProfile::Unload();
    PlayerProfile::Instance().LoadData();
    EXPECT_EQ(Profile<HeroEquipment>().SelectedSkin(0), 0) << "this version has no other skin for the hero";
    Progress& progress = Profile<Progress>();
    EXPECT_EQ(progress.heroes.size(), known.at("he"));
    EXPECT_EQ(progress.maps.size(), known.at("ma"));
    progress.heroes[2].level = 4;
    progress.SaveNow();
    json copy = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    EXPECT_EQ(copy["0"]["01"]["0"]["01"], 7);
    for (const auto& [list, count] : known) {
        ASSERT_EQ(copy["i"][list].size(), count + 2);
        EXPECT_EQ(copy["i"][list][count + 1], newer["i"][list][count + 1]);
    }
    EXPECT_EQ(copy["i"]["he"][2]["le"], 4) << "changed on this device";
    EXPECT_EQ(copy["zeppelin"]["fuel"], 3);
    EXPECT_EQ(copy["mo"]["zeppelins"], 2);
    EXPECT_EQ(copy["notes"]["zeppelin_seen"], 1);
    EXPECT_EQ(json::parse(settings.GetString("money"))["zeppelins"], 2) << "kept for a later version of this game";

    settings.Delete("money");
    PlayerProfile::Unload();
    PlayerProfile::Instance().LoadData();
    EXPECT_EQ(Profile<Money>().Gems(), 77) << "the unknown fields have replaced the last good copy";

    copy.erase("zeppelin");
    copy["mo"].erase("zeppelins"), copy["notes"].erase("zeppelin_seen");
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy.dump()));
    EXPECT_FALSE(json::parse(PlayerProfile::Instance().MakeCloudCopy()).contains("zeppelin"));
}

static std::map<int, QuestProgress> questProgress;
static bool isQuestSetOpen = false;
static QuestSet testQuests({.rows =
                                [] {
                                    const auto row = std::make_shared<QuestItemData>();
                                    row->goal = "SURVIVAL HERO", row->counts = {9};
                                    return Rows<QuestItemData>{row};
                                },
                            .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(questProgress, id); },
                            .section = []() -> Section& { return Profile<Progress>(); },
                            .isOpen = [] { return isQuestSetOpen; }});

TEST_F(OtherDevice, ContinuesAStreakWithoutHeroDeaths) {
    isQuestSetOpen = true;
    QuestSet::ReloadAll();
    Quest& quest = *testQuests.Quests().at(0);
    quest.SetCount(3);
    for (const int inRow : {1, 2, 0}) {  // battles in a row on this device
        Profile<AnalyticsData>().battlesWithoutHeroDeath = inRow;
        BattleSummary summary;
        summary.end = BattleSummary::LOST;
        BattleSummary::Ended.Raise(summary);
        EXPECT_EQ(quest.Count(), inRow > 0 ? 3 + inRow : 0);
    }
    isQuestSetOpen = false;
    QuestSet::ReloadAll();
}
