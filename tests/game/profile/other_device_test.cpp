// A game that goes on on another device is the same game.
#include "profile_fixture.h"

// Without an AutoSaver, so that the store holds what the copy has brought.
struct OtherDevice : testing::Test {
    OtherDevice() { LoadTables(), PlayerProfile::Forget(); }
    ~OtherDevice() override { PlayerProfile::Forget(); }
    void Move() {
        copy = json::parse(PlayerProfile::Instance().GetDataCloud());
        other = std::make_unique<Settings>();
        PlayerProfile::Forget();
        ASSERT_TRUE(PlayerProfile::Instance().SetDataFromCloud(copy.dump()));
    }
    Settings settings;
    World world;
    std::unique_ptr<Settings> other;
    json copy;
};

TEST_F(OtherDevice, KnowsWhatHeHasSeen) {
    Profile<TutorialData>().SetHadShowDialogMap39(1);
    Profile<TutorialData>().RefreshData();
    settings.SetInt("tut_hero_offer", 1);
    settings.SetInt("language_local", 3);
    Move();
    EXPECT_TRUE(Profile<TutorialData>().HadShowDialogMap39());
    EXPECT_EQ(other->GetInt("tut_hero_offer"), 1);
    copy["notes"] = {{"language_local", 3}, {"player_secret", "mine"}, {"tut_hero_room", {1}}};
    ASSERT_TRUE(PlayerProfile::Instance().SetDataFromCloud(copy.dump()));
    for (const char* key : {"language_local", "player_secret", "tut_hero_room"}) EXPECT_FALSE(other->Has(key)) << key;
}
