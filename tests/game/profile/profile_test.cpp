#include "design/goods/hero_skin_items.h"
#include "player/money.h"
#include "player/saving/data_versions.h"
#include "profile_fixture.h"

TEST_F(Profiles, NewPlayer) {
    PlayerProfile::Instance().LoadData();
    PlayerProfile::Instance().RefreshData();
    Progress& info = Profile<Progress>();
    EXPECT_TRUE(info.IsHeroUnlocked(0));
    EXPECT_EQ(info.CountUnlockedHeroes(), 1);
    EXPECT_EQ(info.powerItems[0].quantity, 2);
    EXPECT_EQ(info.LastWonMap(), -1);
    EXPECT_EQ(info.GetFurthestMap()->id, 0);
    for (const HeroItem* hero : info.GetSortedHeroes()) EXPECT_NE(hero->id, 1);
    EXPECT_TRUE(Profile<CodexProgress>().IsEnemyUnlocked(0) && Profile<CodexProgress>().IsTowerUnlocked(0, 0));
    EXPECT_FALSE(Profile<CodexProgress>().IsEnemyUnlocked(1) || Profile<CodexProgress>().IsTowerUnlocked(2, 1));
    EXPECT_TRUE(errors.empty()) << errors[0];
}

TEST_F(Profiles, MarkedSectionsAreWrittenTogetherWithin300Milliseconds) {
    Money& money = Profile<Money>();
    for (int i = 1; i <= 10; ++i) money.SetGems(float(i)), money.SaveSoon();
    EXPECT_FALSE(settings.Has("money"));
    world.clock.pauseCount = 1;  // a reward that is given while a popup holds the game counts, too
    for (int i = 0; i < 10; ++i) world.RunFrame(0.032f);
    EXPECT_EQ(StoredSection("money")["g"], 10);
    EXPECT_TRUE(settings.Has("analytics_data") && settings.Has("time_last_saved") && settings.Has("device_info"));

    HeroSkins skin;
    skin.SaveSoon();
    EXPECT_EQ(errors, std::vector<std::string>{"[Data] Data save null"});
}

TEST_F(Profiles, ComesBackAfterARestart) {
    Progress& info = Profile<Progress>();
    info.maps[2].stars = 7;
    info.heroes[3].level = 7;
    info.heroes[3].SetUnlocked(true);
    info.heroes[3].passives[1].level = 2;
    info.powerItems[1].quantity = 9;
    info.unlockedPurpleTowerUpgrades[1] = true;
    info.SaveSoon();
    Profile<HeroEquipment>().AddSkin(3, 2);
    Profile<HeroEquipment>().SaveSoon();
    Profile<PlayerSettings>().SetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT1, 3);
    Profile<PlayerSettings>().SaveSoon();
    Profile<TutorialData>().SetMap25NoticeShown(true);
    Profile<AnalyticsData>().timeUserOnline = 5;
    Profile<AnalyticsData>().SaveSoon();
    Restart();

    Progress& again = Profile<Progress>();
    EXPECT_EQ(again.maps[2].stars, 7);
    EXPECT_EQ(again.heroes[3].level, 7);
    EXPECT_EQ(again.heroes[3].passives[1].level, 2);
    EXPECT_EQ(again.powerItems[1].quantity, 9);
    EXPECT_TRUE(again.unlockedPurpleTowerUpgrades[1]);
    EXPECT_TRUE(Profile<HeroEquipment>().OwnsSkin(3, 2) && Profile<HeroEquipment>().IsNewSkin(3, 2));
    EXPECT_EQ(Profile<PlayerSettings>().GetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT1), 3);
    EXPECT_TRUE(Profile<TutorialData>().HasShownMap25Notice());
    EXPECT_EQ(Profile<AnalyticsData>().timeUserOnline, 0) << "of one run of the program";
}

TEST_F(Profiles, RemembersTheVersionOfEachDataFile) {
    Profile<DataVersions>().SetVersion(2, "maps", 7);
    Profile<DataVersions>().SaveSoon();
    Restart();
    EXPECT_EQ(Profile<DataVersions>().GetVersion(2, "maps"), 7);
    EXPECT_EQ(Profile<DataVersions>().GetVersion(2, "texts"), 0);
    EXPECT_EQ(Profile<DataVersions>().GetVersion(3, "maps"), 0);
}

TEST_F(Profiles, SectionsCanBeClearedOneByOne) {
    Profile<CodexProgress>().UnlockEnemy(5);
    Profile<TutorialData>().SkipMap(0);
    Profile<Money>().SetGems(777);
    Profile<Money>().SaveSoon();
    Restart();
    Profile<CodexProgress>().ClearData();
    Profile<TutorialData>().ClearData();
    for (const char* moment : {"at once", "after a restart"}) {
        EXPECT_FALSE(Profile<CodexProgress>().IsEnemyUnlocked(5)) << moment;
        EXPECT_FALSE(Profile<TutorialData>().HasSkippedMap0()) << moment;
        EXPECT_EQ(Profile<Money>().Gems(), 777) << moment;
        Restart();
    }
}

// Values from older and newer versions are loaded as far as they fit.
TEST_F(Profiles, OtherVersions) {
    settings.SetString("info", R"({"he":[{"i":0,"le":0,"un":1,"SortIndex":77},{"i":1,"le":999}],"ma":[{"s":3},{"s":-4}],
        "up":[{"l":99}],"future":{"a":[1]},"HadShowAnimationSideMap":true,"lm":null})");
    settings.SetString("money", R"({"g":-5,"1":9,"2":false,"3":50.0})");
    PlayerProfile::Instance().LoadData();
    PlayerProfile::Instance().RefreshData();
    Progress& info = Profile<Progress>();
    EXPECT_EQ(info.heroes.size(), 14u);
    EXPECT_EQ(info.heroes[0].level, 1);
    EXPECT_NE(info.heroes[0].sortIndex, 77);
    EXPECT_EQ(info.heroes[1].level, BuildSettings::Instance().limitMaxLevelHero);
    EXPECT_EQ(info.maps[0].stars, 3);
    EXPECT_EQ(info.maps[1].stars, 0);
    EXPECT_FALSE(info.isLandMineUnlocked);
    EXPECT_EQ(info.towerUpgrades[0].level, 0) << "more spent than won: all is given back";
    EXPECT_EQ(Profile<Money>().Gems(), 0);
    EXPECT_EQ(Profile<Money>().RuneKeys(), BuildSettings::Instance().initialRuneKey);
    EXPECT_EQ(Profile<Money>().VipLevel(), BuildSettings::Instance().limitNumberVip);
}

TEST_F(Profiles, UnreadableDocumentIsPutAside) {
    for (const char* broken : {R"({"g":"many"})", R"({"g":1e999})", R"({"g":12)", "[]", "\xff", R"({"3":1e200})"}) {
        settings.SetString("money", broken);
        Restart();
        EXPECT_EQ(Profile<Money>().Gems(), BuildSettings::Instance().initialGem) << broken;
        EXPECT_EQ(settings.GetString("unreadable/money"), broken);
    }
}

TEST_F(Profiles, TheLastValidCopyIsRestoredWithANotice) {
    Profile<Money>().SetGems(777);
    Profile<Money>().SaveNow();
    Restart();
    for (const char* broken : {"[]", R"({"g":12)", ""}) {
        settings.SetString("money", broken);
        Restart();
        EXPECT_EQ(Profile<Money>().Gems(), 777) << broken;
        EXPECT_TRUE(std::exchange(Section::wasRepaired, false)) << broken;
    }
    EXPECT_EQ(settings.GetString("unreadable/money"), R"({"g":12)");
    EXPECT_EQ(settings.GetString("unreadable/money/1"), "[]");
    EXPECT_FALSE(settings.Has("save_lost"));
    settings.Write({{"money", "[]"}, {"good/money", "[]"}, {"guide", "[]"}, {"good/guide", "[]"}});
    Restart();
    EXPECT_TRUE(Profile<CodexProgress>().IsEnemyUnlocked(0)) << "the codex begins anew, not empty";
    EXPECT_EQ(Profile<Money>().Gems(), BuildSettings::Instance().initialGem);
    EXPECT_FALSE(Section::wasRepaired) << "nothing was restored";
    EXPECT_TRUE(settings.Has("save_lost"));
}

TEST_F(Profiles, Stars) {
    Progress& info = Profile<Progress>();
    info.maps[0].stars = 3, info.maps[1].stars = 5, info.maps[2].stars = 8;
    info.towerUpgrades[0].level = 1;
    Money& money = Profile<Money>();
    money.RefreshData();
    EXPECT_EQ(money.NormalStars(), 9);
    EXPECT_EQ(money.NightmareStars(), 5);
    EXPECT_EQ(money.HellStars(), 2);
    EXPECT_EQ(money.RemainingNormalStars(), 9 - money.SpentNormalStars());
    EXPECT_GT(money.SpentNormalStars(), 0);

    for (const auto& [star, type, expected] : std::vector<std::tuple<int, StarType, int>>{
             {7, StarType::HARD, 3}, {7, StarType::CHALLENGE, 1}, {10, StarType::CHALLENGE, 3}, {2, StarType::HARD, 0}})
        EXPECT_EQ(Progress::CountStars(star, type), expected) << star;
    EXPECT_TRUE(info.IsFirstVictory(0, DifficultyType::NIGHTMARE));
    EXPECT_FALSE(info.IsFirstVictory(1, DifficultyType::NIGHTMARE));
    const auto next = [&](StarType type) { return info.NextMapToPlay(type); };
    EXPECT_EQ(next(StarType::NORMAL).mapId, 3);
    EXPECT_EQ(next(StarType::HARD).mapId, 0);
    EXPECT_EQ(next(StarType::CHALLENGE).mapId, 2);
    EXPECT_EQ(next(StarType::CHALLENGE).gameMode, GameMode::CHALLENGE);
    info.maps[0].stars = info.maps[1].stars = info.maps[2].stars = 2;
    EXPECT_EQ(next(StarType::CHALLENGE).difficultyType, DifficultyType::NORMAL);
    EXPECT_EQ(next(StarType::CHALLENGE).mapId, 0);

    Profile<CodexProgress>().RefreshData();
    for (int map = 0; map < 3; ++map)
        for (const int enemy : GameTables::Instance().enemiesByMap[size_t(map)])
            EXPECT_TRUE(Profile<CodexProgress>().IsEnemyUnlocked(enemy)) << enemy;
}

TEST_F(Profiles, SkillPoints) {
    HeroItem hero(4, 7);
    hero.InitData();
    EXPECT_EQ(hero.FreeSkillPoints(), 0);
    hero.SetUnlocked(true);
    hero.actives[0].level = 1, hero.passives[0].level = 2, hero.passives[2].level = 1;
    for (const auto& [level, points] : {std::pair(5, 1), std::pair(3, 0)}) {
        hero.SetLevel(level);
        EXPECT_EQ(hero.FreeSkillPoints(), points) << level;
    }
    hero.SetLevel(10);
    hero.ResetSkills();
    EXPECT_EQ(hero.FreeSkillPoints(), 9);
}

struct Spending : Engine::Tracked {
    int gems = 0;
    void OnSpent(int value) { gems += value; }
};

TEST_F(Profiles, Wallet) {
    Spending spending;
    Money::GemsSpent.Add<&Spending::OnSpent>(&spending);
    Money& money = Profile<Money>();
    money.SetGems(100), money.SetGems(40), money.SetGems(100);
    EXPECT_EQ(spending.gems, 60);
    const double earned = Profile<AnalyticsData>().GemEarned(), used = Profile<AnalyticsData>().GemSpent();
    money.SetGems(250), money.SetGems(200);
    EXPECT_EQ(Profile<AnalyticsData>().GemEarned() - earned, 150);
    EXPECT_EQ(Profile<AnalyticsData>().GemSpent() - used, 50);

    const auto canBuy = [&](int id, int quantity, ItemType type) {
        return money.RequireBalance(BaseItem(id, quantity, int(type)), false);
    };
    EXPECT_TRUE(canBuy(0, -200, ItemType::Gem));
    EXPECT_FALSE(canBuy(0, 201, ItemType::Gem));
    EXPECT_FALSE(canBuy(0, 1, ItemType::Enemy));
    EXPECT_EQ(errors, std::vector<std::string>{"[Money] Check can buy not implement: Enemy"});
}

TEST_F(Profiles, Accessories) {
    HeroEquipment& accessory = Profile<HeroEquipment>();
    EXPECT_EQ(accessory.SelectedSkin(5), 0);
    EXPECT_FALSE(accessory.SelectSkin(3, 5));
    accessory.AddSkin(3, 5), accessory.AddSkin(3, 5);
    EXPECT_TRUE(accessory.SelectSkin(3, 5));
    EXPECT_TRUE(accessory.GetSkins(3).IsNewSkin(5));
    EXPECT_TRUE(accessory.OwnsSkin(ItemType::RuzidiSkin, 5));
    const auto others = accessory.MissingSkins();
    ASSERT_FALSE(others.empty());
    accessory.AddSkin(int(HeroOfSkin(others[0]->ItemType())), others[0]->id);
    EXPECT_EQ(accessory.MissingSkins().size(), others.size() - 1);
    accessory.SelectedSkin(-100);  // a clone in a battle
    accessory.SaveNow();
    EXPECT_FALSE(StoredSection("assetsory_data")["01"].contains("-100"));
}

TEST_F(Profiles, AHeroHasOnlyOneTeamSlot) {
    PlayerSettings& setting = Profile<PlayerSettings>();
    Profile<Progress>().heroes[7].SetUnlocked(true);
    setting.SetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT0, 7);
    setting.SetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT1, 7);
    setting.SetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT2, 9);  // still locked
    EXPECT_EQ(setting.GetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT0), -1);
    EXPECT_EQ(setting.GetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT1), 7);
    EXPECT_EQ(setting.GetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT2), -1);
    EXPECT_EQ(setting.GetSlotHeroId(GameMode::CHALLENGE, SlotType::SLOT1), -1);
}

TEST_F(Profiles, Tutorials) {
    TutorialData& tutorial = Profile<TutorialData>();
    EXPECT_FALSE(tutorial.HasCompletedFirstTutorial());
    tutorial.SkipMap(0);
    tutorial.RefreshData();
    EXPECT_TRUE(tutorial.HasCompletedTournamentTutorial());
    HeroItem& hero = Profile<Progress>().heroes[0];
    EXPECT_FALSE(TutorialData::CanShowHeroRoomTutorial());
    Profile<Progress>().maps[0].stars = 1;
    hero.SetLevel(2);
    EXPECT_TRUE(TutorialData::CanShowHeroRoomTutorial());
    hero.passives[0].level = 1;
    EXPECT_FALSE(TutorialData::CanShowHeroRoomTutorial());
}

// Tests the copy on the server.

TEST_F(Profiles, CloudCopy) {
    Profile<Money>().SetGems(777);
    Profile<Progress>().maps[0].stars = 3;
    Profile<DailyState>().backupRestore.backups = 2;
    Profile<PlayerSettings>().SetShakeOn(false);
    Profile<TutorialData>().CompleteSelectWorldMap2();
    saver->SaveMarked();
    const std::string copy = PlayerProfile::Instance().MakeCloudCopy();
    for (const char* own : {"setting", "analytics_data", "tutorial_data"})
        EXPECT_FALSE(json::parse(copy).contains(own));

    Profile<Money>().SetGems(5), Profile<Money>().SaveSoon();  // still marked when the copy comes
    Profile<Compensation>().SetReceived();
    Profile<Compensation>().SaveNow();
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
    const auto expectRestored = [&] {
        EXPECT_EQ(Profile<Money>().Gems(), 777);
        EXPECT_EQ(Profile<Progress>().maps[0].stars, 3);
        EXPECT_TRUE(Profile<PlayerSettings>().IsShakeOn()) << "settings begin anew";
        EXPECT_TRUE(Profile<TutorialData>().HasSelectedWorldMap2()) << "stays on the device";
        EXPECT_FALSE(Profile<Compensation>().HasReceived());
    };
    expectRestored();
    Restart();
    expectRestored();

    // A copy that lacks sections leaves the player's own.
    Profile<HeroEquipment>().AddSkin(2, 1), Profile<HeroEquipment>().SaveNow();
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(R"({"i":{"ma":[{"s":1}]},"mo":{"g":3,"2":true},"new":1})"));
    EXPECT_EQ(Profile<Money>().Gems(), 3);
    EXPECT_TRUE(Profile<HeroEquipment>().OwnsSkin(2, 1));
    EXPECT_TRUE(settings.KeysWithPrefix("before_restore/").empty());
}

TEST_F(Profiles, InvalidCopiesReplaceNothing) {
    Profile<Money>().SetGems(50), Profile<Money>().SaveNow();
    for (const char* reply : {"", "{}", "null", "<html>", R"({"error":"busy"})", R"({"i":{},"mo":null})"})
        EXPECT_FALSE(PlayerProfile::Instance().RestoreCloudCopy(reply)) << reply;
    EXPECT_EQ(Profile<Money>().Gems(), 50);
    Restart();
    EXPECT_EQ(Profile<Money>().Gems(), 50);
}

// Such as one that a newer version writes in another way.
TEST_F(Profiles, AnUnreadableValueCostsOnlyItself) {
    Profile<Money>().SetGems(777);
    for (const int map : {0, 1, 2}) Profile<Progress>().maps[size_t(map)].stars = 3;
    json copy = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    copy["i"]["ma"][1]["s"] = "three";
    settings.Write({{"money", {}}, {"good/money", {}}, {"info", {}}, {"good/info", {}}});
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy.dump()));
    EXPECT_EQ(Profile<Money>().Gems(), 777);
    EXPECT_TRUE(Profile<Progress>().HasWonMap(0) && Profile<Progress>().HasWonMap(2));
    EXPECT_FALSE(Profile<Progress>().HasWonMap(1));
    EXPECT_EQ(settings.GetString("unreadable/copy"), copy.dump()) << "the next copy replaces it on the server";
}

TEST_F(Profiles, InterruptedRestoresAreUndone) {
    Profile<Money>().SetGems(50), Profile<Money>().SaveNow();
    settings.Write({{"before_restore/money", settings.GetString("money")},
                    {"money", std::string(R"({"g":1,"2":true})")},
                    {"before_restore/guide", std::string()},
                    {"guide", std::string("{}")}});
    Restart();
    EXPECT_EQ(Profile<Money>().Gems(), 50);
    EXPECT_FALSE(settings.Has("guide"));
}
