// All that the game asks its server for, on roads on which something goes wrong: nothing is lost, nothing comes twice,
// and the player reads what has happened.
#include "rough_road.h"
#include "base/badges.h"
#include "base/online/identity.h"
#include "battle/battle.h"
#include "battle/battle_setup.h"
#include "battle/map_controller.h"
#include "design/config_statics.h"
#include "design/goods/vip_service.h"
#include "features/comments/comment_item.h"
#include "features/comments/comment_like_data.h"
#include "features/cup/cup_battle.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_energy.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "screens/shop_visit.h"

TEST_F(RoughRoad, AGiftCodeBringsItsGiftOnce) {
    const int gift = settings["giftCodes"][0]["items"][0]["number"];
    std::string code = settings["giftCodes"][0]["code"];
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        Meet();
        const float before = Profile<Money>().Gem();
        const auto take = [&](const std::string& typed) {
            return "wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype " + typed +
                   "\ntap GiftCodeScene/Ok\nrun 0.5\n";
        };
        ScreenStack::Instance().OpenMain("GiftCodeScene");
        Suffer(road, take(code));
        for (char& letter : code) letter = char(std::isupper(letter) ? std::tolower(letter) : std::toupper(letter));
        ScreenStack::Instance().OpenMain("GiftCodeScene");
        EXPECT_EQ(Walk(take(code)), "");
        EXPECT_EQ(Profile<Money>().Gem(), before + float(gift));
    }
}

TEST_F(RoughRoad, WhoIsJustLeavingReadsWhatHisCodeHasBrought) {
    const std::string code = settings["giftCodes"][0]["code"];
    Meet();
    ScreenStack::Instance().OpenMain("MainMenu");
    ScreenStack::Instance().PopUp("GiftCodeScene");
    wire->road = Road::LATE;
    ASSERT_EQ(Walk("wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype " + code +
                   "\ntap GiftCodeScene/Ok\nrun 21\n"),
              "");
    ScreenStack::Instance().Close(), program.Frame(0.05f);
    wire->road = Road::FINE;
    EXPECT_EQ(Walk("wait RewardGiftPopupScene\n"), "");
}

TEST_F(RoughRoad, AVipHasFreeBattlesOnceADay) {
    constexpr int kLevel = 8;
    const int daily = settings["cup"]["3"]["0"];
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        wire->days = 0;
        Meet();
        Profile<Money>().SetVip(kLevel), Profile<Money>().SaveSoon();
        const int free = int(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay));
        ASSERT_GT(free, 0);
        wire->road = road;
        CupService::Instance().FetchPlayer([](int) {});
        GameClient::DeliverAll(road < Road::LATE ? 5s : 0s);
        int days = 1;
        for (const int day : {0, 0, 1, 0, 1}) {
            days = std::max(days, day + 1);
            Restart(day);
            EXPECT_EQ(CupService::Instance().Player().energy, daily + days * free) << day;
        }
        EXPECT_EQ(CupService::Instance().Player().vip, kLevel);
    }
}

TEST_F(RoughRoad, TwoDevicesOfAVipHaveHisFreeBattlesOnce) {
    constexpr int kLevel = 8;
    const int daily = settings["cup"]["3"]["0"];
    Meet();
    const std::string key = Identity::Key();
    int free = 0;
    for (const int number : {1, 2}) {
        Profile<Money>().SetVip(kLevel), Profile<Money>().SaveSoon();
        free = int(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay));
        EnterCup();
        EXPECT_EQ(CupService::Instance().Player().energy, daily + free) << "device " << number;
        GameClient::Close();
        device = std::make_unique<Settings>();  // it knows nothing of the other one
        Identity::Take(key);
        Open();
    }
    EXPECT_GT(free, 0);
}

TEST_F(RoughRoad, EnergyForTheCupComesOnceAndIsPaidOnce) {
    const int daily = settings["cup"]["3"]["0"], price = settings["cup"]["3"]["2"];
    struct Way {
        const char* button;
        int energy, gems;
    };
    for (const Way& way : {Way{"TakeLeft", 1, 0}, Way{"TakeRight", daily, price}})
        for (const auto& [road, name] : kRoads) {
            SCOPED_TRACE(std::string(way.button) + ", " + name);
            Meet();
            const float before = Profile<Money>().Gem();
            SpendEnergy();
            ScreenStack::Instance().OpenMain("MainMenu");
            EXPECT_EQ(Walk("wait MainMenu 5\nrun 1\n"), "");
            CupEnergy::Need([](bool) {});
            EXPECT_EQ(Walk("wait RequireChoicePopupScene 5\nrun 0.5\n"), "");
            Suffer(road, "tap RequireChoicePopupScene/" + std::string(way.button) + "\nrun 0.5\n");
            EnterCup();
            EXPECT_EQ(CupService::Instance().Player().energy, way.energy);
            EXPECT_EQ(Profile<Money>().Gem(), before - float(way.gems));
            EXPECT_TRUE(device->KeysFrom("unanswered/").empty());
        }
}

TEST_F(RoughRoad, WhoCannotPayForEnergyHearsNothingOfTheServer) {
    Meet();
    SpendEnergy();
    ScreenStack::Instance().OpenMain("MainMenu");
    EXPECT_EQ(Walk("wait MainMenu 5\nrun 1\n"), "");
    Profile<Money>().SetGem(0);
    for (int map = 0; map < ShopVisit::kRequiredMap; ++map) Profile<Progress>().GetMap(map)->star = 3;
    CupEnergy::Need([](bool hasSome) { EXPECT_FALSE(hasSome); });
    EXPECT_EQ(Walk("wait RequireChoicePopupScene 5\nrun 0.5\ntap RequireChoicePopupScene/TakeRight\n"
                   "wait RequirePopupScene 5\nrun 0.5\n"),
              "")
        << "he is asked whether he goes to the shop";
    EXPECT_FALSE(ScreenStack::Instance().IsSceneActive("NotifyPopupScene"));
}

// His copy was made while the energy was on its way.
TEST_F(RoughRoad, EnergyForTheCupComesOnceToAGameThatHasMoved) {
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        Meet();
        SpendEnergy();
        wire->road = road;
        CupService::Instance().AddEnergy(2, {});
        const std::string copy = PlayerProfile::Instance().GetDataCloud(), key = Identity::Key();
        GameClient::DeliverAll(road < Road::LATE ? 5s : 0s);
        GameClient::Close();
        device = std::make_unique<Settings>();
        Identity::Take(key);
        Open();
        ASSERT_TRUE(PlayerProfile::Instance().SetDataFromCloud(copy));
        EnterCup();
        EXPECT_EQ(CupService::Instance().Player().energy, 2);
    }
}

TEST_F(RoughRoad, EnergyIsPaidAlsoWhenTheGameIsKilledBeforeItNextSaves) {
    const int daily = settings["cup"]["3"]["0"], price = settings["cup"]["3"]["2"];
    Meet();
    Walk("run 1\n");
    SpendEnergy();
    const float before = Profile<Money>().Gem();
    wire->road = Road::LOST_ANSWER;
    CupService::Instance().BuyEnergy({});
    GameClient::DeliverAll(5s);
    saver->ClearStack();
    GameClient::Close();
    Open();
    EnterCup();
    EXPECT_EQ(CupService::Instance().Player().energy, daily);
    EXPECT_EQ(Profile<Money>().Gem(), before - float(price));
}

TEST_F(RoughRoad, AHeapOfEnergyArrivesInPartsThatTheServerTakes) {
    Meet();
    SpendEnergy();
    constexpr int kHeap = 250;
    Profile<CupData>().bottles = {kHeap}, Profile<CupData>().bottleIds.clear();
    CupService::Instance().AddEnergy(kHeap);
    GameClient::DeliverAll(5s);
    EnterCup();
    EXPECT_EQ(CupService::Instance().Player().energy, 2 * kHeap);
}

TEST_F(RoughRoad, AGiftCodeComesOnceToAGameThatGoesToAndFro) {
    Meet();
    const std::string key = Identity::Key();
    std::string copy = PlayerProfile::Instance().GetDataCloud();
    const auto play = [&](const char* number, Road road) {
        GameClient::Close();
        PlayerProfile::Forget();
        device.reset();
        device = std::make_unique<Settings>(folder + "/device" + number);
        if (Identity::Key() != key) Identity::Take(key);
        Open();
        ASSERT_TRUE(PlayerProfile::Instance().SetDataFromCloud(copy));
        ScreenStack::Instance().OpenMain("GiftCodeScene");
        EXPECT_EQ(Walk("wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype " +
                       std::string(settings["giftCodes"][0]["code"]) + "\n"),
                  "");
        wire->road = road;
        EXPECT_EQ(Walk("tap GiftCodeScene/Ok\nrun 1\n"), "");
        saver->CheckAndSaveData();
        copy = PlayerProfile::Instance().GetDataCloud();
    };
    const float before = Profile<Money>().Gem(), gift = settings["giftCodes"][0]["items"][0]["number"];
    play("1", Road::LOST_ANSWER);
    EXPECT_EQ(Profile<Money>().Gem(), before);
    for (const char* number : {"2", "1"}) {
        play(number, Road::FINE);
        EXPECT_EQ(Profile<Money>().Gem(), before + gift) << "device " << number;
    }
}

TEST_F(RoughRoad, AVideoDoublesTheDailyGiftOnceTheTimeIsKnown) {
    const int gift = Table::Open("DailyGiftDataLoader/dailyGift")[0].Need<int>("quantity");
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        Meet();
        GameClock::Reset();
        const float before = Profile<Money>().Gem();
        const std::string watch = "wait DailyCheckInScene/Video 5\nrun 0.5\ntap DailyCheckInScene/Video\nrun 0.5\n";
        ScreenStack::Instance().OpenMain("DailyCheckInScene");
        Suffer(road, watch);
        if (!Profile<Daily>().checkIn.IsTaken()) {
            EXPECT_EQ(Profile<AdsData>().GetCurrAdsInDay(AdsPlacementType::CHECK_IN), 0);
            ScreenStack::Instance().OpenMain("DailyCheckInScene");
            EXPECT_EQ(Walk(watch), "");
        }
        EXPECT_EQ(Profile<Money>().Gem(), before + float(2 * gift));
        EXPECT_EQ(Profile<AdsData>().GetCurrAdsInDay(AdsPlacementType::CHECK_IN), 1);
    }
}

TEST_F(RoughRoad, ACupsBattleBeginsWithTheServersWord) {
    CupBattle::Instance();
    Meet();
    const auto open = [this](Road road) {
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(Walk("run 1\n"), "");
        wire->road = road;
        ScreenStack::Instance().OpenMain(BattleSetup{.mode = GameMode::TOURNAMENT, .heroes = {0}});
        EXPECT_EQ(Walk("wait GamePlay 30\nrun 0.5\n"), "");
        while (Battle::Now().map->LoadingProgress() < 1) Walk("run 0.1\n");
        EXPECT_EQ(Walk("run 1\n"), "");
        EXPECT_FALSE(Battle::Now().isLoaded);
    };
    open(Road::LATE);
    wire->road = Road::FINE;
    EXPECT_EQ(Walk("run 2\n"), "");
    EXPECT_TRUE(Battle::Now().isLoaded);

    open(Road::KILLED);
    World::Get().clock.realNow += 15;
    wire->road = Road::LATE;  // another one who asks would wait as long again
    EXPECT_EQ(Walk("wait WorldMap 30\n"), "");
    EXPECT_TRUE(ReadsSomething());
}

TEST_F(RoughRoad, ALateRefusalEndsOnlyTheBattleThatItIsAbout) {
    CupBattle::Instance();
    const auto fight = [this](GameMode mode) {
        ScreenStack::Instance().OpenMain("MainMenu");
        ScreenStack::Instance().OpenMain(BattleSetup{.mode = mode, .heroes = {0}});
        EXPECT_EQ(Walk("wait GamePlay 30\nrun 2\n"), "");
    };
    for (const bool isLeft : {true, false}) {
        Meet();
        SpendEnergy();
        wire->road = Road::LATE;
        fight(GameMode::TOURNAMENT);
        if (isLeft) fight(GameMode::CAMPAIGN);
        wire->road = Road::FINE;
        EXPECT_EQ(Walk("run 2\n"), "");
        EXPECT_EQ(ScreenStack::Instance().StackScreenBottom(), isLeft ? "GamePlay" : "WorldMap");
    }
}

TEST_F(RoughRoad, ACupsResultCountsAndItsGiftsComeOnce) {
    const int gems = settings["cup"]["1"]["3"]["0"][0]["2"];
    constexpr int kSeason = 7;  // days
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        wire->days = 0;
        Meet();
        CupService::Instance().BeginBattle([](const std::string& refusal) { EXPECT_EQ(refusal, ""); });
        GameClient::DeliverAll(5s);
        CupResult result;
        result.season = CupService::Instance().Season();
        result.waves = 1, result.secondsEarly = 5, result.seconds = 20, result.score = 10;
        const auto open = [&] {
            ScreenStack::Instance().OpenMain(result);
            return Walk("wait TournamentResultScene 5\nrun 0.5\n");
        };
        Profile<CupData>().Keep(result);
        wire->road = road;
        EXPECT_EQ(open(), "");
        Survive(road, road != Road::LATE);  // he goes on meanwhile
        Profile<TutorialData>().SetCompleteTournament();
        Profile<Progress>().GetMap(ConfigStatics::TOURNAMENT_REQUIRED_MAP)->star = 1;
        Profile<Progress>().SaveSoon();
        const auto enter = [this] {
            ScreenStack::Instance().OpenMain("MainMenu");
            ScreenStack::Instance().OpenMain("TournamentScene");
            return Walk("wait TournamentScene/Rewards 10\nrun 2\n");
        };
        EXPECT_EQ(enter(), "");
        EXPECT_FALSE(Profile<CupData>().waiting);

        Restart(kSeason);
        HubHooks::PostBadges();
        EXPECT_EQ(Badges::Count(BadgeType::TournamentSeason), int(road != Road::KILLED)) << "before he has looked";
        EXPECT_EQ(enter(), "");
        EXPECT_TRUE(Profile<CupData>().hasGifts);
        const float before = Profile<Money>().Gem();
        wire->road = road;
        EXPECT_EQ(Walk("tap TournamentScene/Rewards\nrun 0.5\n"), "");
        Survive(road);
        EXPECT_EQ(enter(), "");
        EXPECT_EQ(Walk("tap TournamentScene/Rewards\nrun 1\n"), "");
        EXPECT_EQ(Profile<Money>().Gem(), before + float(gems));

        Restart(CupRules::kSeasonsOfGrand * kSeason);
        HubHooks::PostBadges();
        EXPECT_EQ(Badges::Count(BadgeType::TournamentSeason), 1) << "for the great season";
    }
}

TEST_F(RoughRoad, CopiesOfTheGameComeBackAsTheyWere) {
    const std::string save =
        "wait BackupRestorePopupScene/Backup 5\nrun 0.5\ntap BackupRestorePopupScene/Backup\n"
        "wait RequirePopupScene/Ok 5\nrun 0.5\ntap RequirePopupScene/Ok\nrun 0.5\n";
    const std::string load =
        "wait BackupRestorePopupScene/Restore 5\nrun 0.5\ntap BackupRestorePopupScene/Restore\nrun 0.5\n";
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        Meet();
        for (const int map : {0, ConfigStatics::REQUIRED_MAP_TO_BACK_UP})
            Profile<Progress>().maps[size_t(map)].star = 3;
        Profile<Progress>().SaveSoon();
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        Suffer(road, save);
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        EXPECT_EQ(Walk(save + "run 1\n"), "");

        Profile<Money>().SetGem(1), Profile<Money>().SaveSoon();
        ScreenStack::Instance().OpenMain("MainMenu");
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        Suffer(road, load);
        EXPECT_EQ(Profile<Money>().Gem(), 1) << "he has not said yes";
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        EXPECT_EQ(Walk(load + "wait RequirePopupScene/Ok 5\nrun 0.5\ntap RequirePopupScene/Ok\nrun 2\n"), "");
        EXPECT_EQ(Profile<Money>().Gem(), 1000);
    }
}

TEST_F(RoughRoad, ACopyThatIsWantedBeforeTheServerHasSpokenGoesThen) {
    Meet();
    for (MapItem& map : Profile<Progress>().maps) map.star = 3;
    wire->road = Road::LATE;
    CloudCopy::Ask();  // as the start does
    CloudCopy::AutoSave("a gift");
    wire->road = Road::FINE;
    EXPECT_EQ(Walk("run 11\n"), "");
    EXPECT_TRUE(device->Has("time_backup"));
}

TEST_F(RoughRoad, ANoteHangsOnTheWallOnce) {
    const std::string send = "tap Send\nrun 0.5\n";
    const std::string write = "wait CommentLikeScene/Write 5\nrun 1\ntap Write\ntype Build at the bend\n" + send;
    for (const auto& [road, name] : kRoads) {
        SCOPED_TRACE(name);
        Meet();
        const auto open = [&] {
            ScreenStack::Instance().OpenMain("MainMenu");
            ScreenStack::Instance().OpenMain(MapComments{GameMode::CAMPAIGN, players});
            EXPECT_EQ(Walk("wait CommentLikeScene 5\nrun 1\n"), "");
        };
        open();
        Suffer(road, write);
        open();
        if (Profile<CommentLikeData>().CheckCanComment()) {
            EXPECT_EQ(Walk(send), "") << "his words are still there";
        }
        EXPECT_EQ(Walk("expect Comment_0/Words Build at the bend\ngone Comment_1\n"), "");
    }
}

TEST_F(RoughRoad, ASilentServerIsLookedForOnceAtATime) {
    Meet();
    Node& connection = Node::Make("Connection");
    connection.Add<ServerConnection>();
    wire->road = Road::NOBODY;
    GameClient::CreateGET("config", {}, {});
    GameClient::DeliverAll(5s);
    EXPECT_FALSE(GameClient::IsOnline());
    wire->road = Road::LATE;
    wire->requests = 0;
    EXPECT_EQ(Walk("run 9\n"), "");
    wire->road = Road::FINE;
    EXPECT_EQ(Walk("run 1\n"), "");
    EXPECT_TRUE(GameClient::IsOnline());
    EXPECT_EQ(wire->requests, 2) << "for the time, and then for the events";
    connection.Destroy();
}
