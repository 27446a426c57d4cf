// Makes all requests of the game with each network fault. Nothing may be lost, nothing may come twice, and the player
// must read what has happened.
#include "network_faults.h"
#include "base/badges.h"
#include "base/online/identity.h"
#include "battle/battle.h"
#include "battle/battle_setup.h"
#include "battle/map_controller.h"
#include "design/config_statics.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "features/comments/comment_item.h"
#include "features/comments/comment_like_data.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_energy.h"
#include "features/cup/cup_score_tracker.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "screens/shop_scene_params.h"

TEST_F(NetworkFaults, AGiftCodeBringsItsGiftOnce) {
    const int gift = settings["giftCodes"][0]["items"][0]["number"];
    std::string code = settings["giftCodes"][0]["code"];
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        CreatePlayer();
        const float before = Profile<Money>().Gems();
        const auto take = [&](const std::string& typed) {
            return "wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype " + typed +
                   "\ntap GiftCodeScene/Ok\nrun 0.5\n";
        };
        ScreenStack::Instance().OpenMain("GiftCodeScene");
        PlayWithFault(fault, take(code));
        for (char& letter : code) letter = char(std::isupper(letter) ? std::tolower(letter) : std::toupper(letter));
        ScreenStack::Instance().OpenMain("GiftCodeScene");
        EXPECT_EQ(PlayOnline(take(code)), "");
        EXPECT_EQ(Profile<Money>().Gems(), before + float(gift));
    }
}

TEST_F(NetworkFaults, GiftsOfACodeAreShownEvenIfThePopupHasClosed) {
    const std::string code = settings["giftCodes"][0]["code"];
    CreatePlayer();
    ScreenStack::Instance().OpenMain("MainMenu");
    ScreenStack::Instance().PopUp("GiftCodeScene");
    network->fault = NetworkFault::LATE;
    ASSERT_EQ(PlayOnline("wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype " + code +
                         "\ntap GiftCodeScene/Ok\nrun 21\n"),
              "");
    ScreenStack::Instance().Close(), program.RunFrame(0.05f);
    network->fault = NetworkFault::NONE;
    EXPECT_EQ(PlayOnline("wait RewardGiftPopupScene\n"), "");
}

TEST_F(NetworkFaults, AVipHasFreeBattlesOnceADay) {
    constexpr int kLevel = 8;
    const int daily = settings["cup"]["3"]["0"];
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        network->days = 0;
        CreatePlayer();
        Profile<Money>().SetVipLevel(kLevel), Profile<Money>().SaveSoon();
        const int free = int(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay));
        ASSERT_GT(free, 0);
        network->fault = fault;
        CupService::Instance().FetchPlayer([](int) {});
        GameClient::WaitForReplies(fault < NetworkFault::LATE ? 5s : 0s);
        int days = 1;
        for (const int day : {0, 0, 1, 0, 1}) {
            days = std::max(days, day + 1);
            Restart(day);
            EXPECT_EQ(CupService::Instance().Player().energy, daily + days * free) << day;
        }
        EXPECT_EQ(CupService::Instance().Player().vip, kLevel);
    }
}

TEST_F(NetworkFaults, TwoDevicesOfAVipShareTheFreeBattles) {
    constexpr int kLevel = 8;
    const int daily = settings["cup"]["3"]["0"];
    CreatePlayer();
    const std::string key = Identity::Key();
    int free = 0;
    for (const int number : {1, 2}) {
        Profile<Money>().SetVipLevel(kLevel), Profile<Money>().SaveSoon();
        free = int(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay));
        EnterCup();
        EXPECT_EQ(CupService::Instance().Player().energy, daily + free) << "device " << number;
        GameClient::Close();
        device = std::make_unique<LocalStorage>();  // a second device, without the data of the first
        Identity::ImportKey(key);
        OpenGame();
    }
    EXPECT_GT(free, 0);
}

TEST_F(NetworkFaults, EnergyForTheCupComesOnceAndIsPaidOnce) {
    const int daily = settings["cup"]["3"]["0"], price = settings["cup"]["3"]["2"];
    struct Way {
        const char* button;
        int energy, gems;
    };
    for (const Way& way : {Way{"TakeLeft", 1, 0}, Way{"TakeRight", daily, price}})
        for (const auto& [fault, name] : kNetworkFaults) {
            SCOPED_TRACE(std::string(way.button) + ", " + name);
            CreatePlayer();
            const float before = Profile<Money>().Gems();
            SpendEnergy();
            ScreenStack::Instance().OpenMain("MainMenu");
            EXPECT_EQ(PlayOnline("wait MainMenu 5\nrun 1\n"), "");
            CupEnergy::Require([](bool) {});
            EXPECT_EQ(PlayOnline("wait RequireChoicePopupScene 5\nrun 0.5\n"), "");
            PlayWithFault(fault, "tap RequireChoicePopupScene/" + std::string(way.button) + "\nrun 0.5\n");
            EnterCup();
            EXPECT_EQ(CupService::Instance().Player().energy, way.energy);
            EXPECT_EQ(Profile<Money>().Gems(), before - float(way.gems));
            EXPECT_TRUE(device->KeysWithPrefix("unanswered/").empty());
        }
}

TEST_F(NetworkFaults, WithoutGemsTheEnergyOfferLeadsToTheShop) {
    CreatePlayer();
    SpendEnergy();
    ScreenStack::Instance().OpenMain("MainMenu");
    EXPECT_EQ(PlayOnline("wait MainMenu 5\nrun 1\n"), "");
    Profile<Money>().SetGems(0);
    for (int map = 0; map < ShopSceneParams::kRequiredMap; ++map) Profile<Progress>().GetMap(map)->stars = 3;
    CupEnergy::Require([](bool hasSome) { EXPECT_FALSE(hasSome); });
    EXPECT_EQ(PlayOnline("wait RequireChoicePopupScene 5\nrun 0.5\ntap RequireChoicePopupScene/TakeRight\n"
                         "wait RequirePopupScene 5\nrun 0.5\n"),
              "")
        << "a question leads to the shop";
    EXPECT_FALSE(ScreenStack::Instance().IsScreenActive("NotifyPopupScene"));
}

// The copy was made while the energy was on its way.
TEST_F(NetworkFaults, EnergyComesOnceToARestoredGame) {
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        CreatePlayer();
        SpendEnergy();
        network->fault = fault;
        CupService::Instance().AddEnergy(2, {});
        const std::string copy = PlayerProfile::Instance().MakeCloudCopy(), key = Identity::Key();
        GameClient::WaitForReplies(fault < NetworkFault::LATE ? 5s : 0s);
        GameClient::Close();
        device = std::make_unique<LocalStorage>();
        Identity::ImportKey(key);
        OpenGame();
        ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
        EnterCup();
        EXPECT_EQ(CupService::Instance().Player().energy, 2);
    }
}

TEST_F(NetworkFaults, EnergyIsPaidEvenIfTheGameIsKilledAtOnce) {
    const int daily = settings["cup"]["3"]["0"], price = settings["cup"]["3"]["2"];
    CreatePlayer();
    PlayOnline("run 1\n");
    SpendEnergy();
    const float before = Profile<Money>().Gems();
    network->fault = NetworkFault::LOST_RESPONSE;
    CupService::Instance().BuyEnergy({});
    GameClient::WaitForReplies(5s);
    saver->DiscardMarked();
    GameClient::Close();
    OpenGame();
    EnterCup();
    EXPECT_EQ(CupService::Instance().Player().energy, daily);
    EXPECT_EQ(Profile<Money>().Gems(), before - float(price));
}

TEST_F(NetworkFaults, GemsBuyEnergyInEachCopyOfAGame) {
    const int price = settings["cup"]["3"]["2"], size = settings["cup"]["3"]["0"];
    CreatePlayer();
    SpendEnergy();
    const float before = Profile<Money>().Gems();
    json copy = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    const auto expectPackage = [&](const char* purchase) {
        GameClient::WaitForReplies(5s);
        EnterCup();
        EXPECT_EQ(CupService::Instance().Player().energy, size) << purchase;
        EXPECT_EQ(Profile<Money>().Gems(), before - float(price)) << purchase;
        SpendEnergy();
    };
    CupService::Instance().BuyEnergy({});
    expectPackage("the first");
    const std::string paidOrder = Profile<CupData>().orderId;
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy.dump()));
    CupService::Instance().BuyEnergy({});
    expectPackage("in a copy that still has the gems");
    copy["cu"]["p"] = price, copy["cu"]["pi"] = paidOrder;
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy.dump()));
    expectPackage("ordered by an older version, and not answered yet");
}

TEST_F(NetworkFaults, ReturningToACopyBringsNoMoreVideosForEnergy) {
    CreatePlayer();
    SpendEnergy();
    ScreenStack::Instance().OpenMain("MainMenu");
    EXPECT_EQ(PlayOnline("wait MainMenu 5\nrun 1\n"), "");
    const std::string copy = PlayerProfile::Instance().MakeCloudCopy();
    const auto open = [this] {
        CupEnergy::Require([](bool) {});
        EXPECT_EQ(PlayOnline("wait RequireChoicePopupScene 5\nrun 0.5\n"), "");
    };
    const int limit = Profile<AdsData>().DailyLimit(AdsPlacementType::BUY_TOURNAMENT_ENERGY);
    for (int i = 0; i < limit; ++i) {
        open();
        EXPECT_EQ(PlayOnline("tap RequireChoicePopupScene/TakeLeft\ngone RequireChoicePopupScene\nrun 1\n"), "");
        SpendEnergy();
    }
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
    open();
    const int bottles = settings["cup"]["3"]["0"];
    const std::string onlyGems = Phrases::GetText("social/choice_gem_or_wait", {bottles});
    EXPECT_EQ(PlayOnline("expect RequireChoicePopupScene/Question " + onlyGems + "\n"), "");
}

TEST_F(NetworkFaults, LargeAmountsOfEnergyAreSentInParts) {
    CreatePlayer();
    SpendEnergy();
    constexpr int kHeap = 250;
    Profile<CupData>().pendingEnergy = {kHeap}, Profile<CupData>().pendingEnergyIds.clear();
    CupService::Instance().AddEnergy(kHeap);
    GameClient::WaitForReplies(5s);
    EnterCup();
    EXPECT_EQ(CupService::Instance().Player().energy, 2 * kHeap);
}

TEST_F(NetworkFaults, AGiftCodeWorksOnceForAGameMovedBetweenDevices) {
    CreatePlayer();
    const std::string key = Identity::Key();
    std::string copy = PlayerProfile::Instance().MakeCloudCopy();
    const auto play = [&](const char* number, NetworkFault fault) {
        GameClient::Close();
        PlayerProfile::Unload();
        device.reset();
        device = std::make_unique<LocalStorage>(folder + "/device" + number);
        if (Identity::Key() != key) Identity::ImportKey(key);
        OpenGame();
        ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
        ScreenStack::Instance().OpenMain("GiftCodeScene");
        ScreenStack::Instance().ReopenMain();  // with an empty field
        EXPECT_EQ(PlayOnline("wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype " +
                             std::string(settings["giftCodes"][0]["code"]) + "\n"),
                  "");
        network->fault = fault;
        EXPECT_EQ(PlayOnline("tap GiftCodeScene/Ok\nrun 1\n"), "");
        saver->SaveMarked();
        copy = PlayerProfile::Instance().MakeCloudCopy();
    };
    const float before = Profile<Money>().Gems(), gift = settings["giftCodes"][0]["items"][0]["number"];
    play("1", NetworkFault::LOST_RESPONSE);
    EXPECT_EQ(Profile<Money>().Gems(), before);
    for (const char* number : {"2", "1"}) {
        play(number, NetworkFault::NONE);
        EXPECT_EQ(Profile<Money>().Gems(), before + gift) << "device " << number;
    }
}

TEST_F(NetworkFaults, AVideoDoublesTheDailyGiftOnceTheTimeIsKnown) {
    const int gift = Table::Open("DailyGiftDataLoader/dailyGift")[0].ReadRequired<int>("quantity");
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        CreatePlayer();
        GameClock::Reset();
        const float before = Profile<Money>().Gems();
        const std::string watch = "wait DailyCheckInScene/Video 5\nrun 0.5\ntap DailyCheckInScene/Video\nrun 0.5\n";
        ScreenStack::Instance().OpenMain("DailyCheckInScene");
        PlayWithFault(fault, watch);
        if (!Profile<DailyState>().checkIn.IsTakenToday()) {
            EXPECT_EQ(Profile<AdsData>().WatchedToday(AdsPlacementType::CHECK_IN), 0);
            ScreenStack::Instance().OpenMain("DailyCheckInScene");
            EXPECT_EQ(PlayOnline(watch), "");
        }
        EXPECT_EQ(Profile<Money>().Gems(), before + float(2 * gift));
        EXPECT_EQ(Profile<AdsData>().WatchedToday(AdsPlacementType::CHECK_IN), 1);
    }
}

TEST_F(NetworkFaults, CupBattlesNeedTheServersPermission) {
    CupScoreTracker::Instance();
    CreatePlayer();
    const auto open = [this](NetworkFault fault) {
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(PlayOnline("run 1\n"), "");
        network->fault = fault;
        ScreenStack::Instance().OpenMain(BattleSetup{.mode = GameMode::TOURNAMENT, .heroes = {0}});
        EXPECT_EQ(PlayOnline("wait GamePlay 30\nrun 0.5\n"), "");
        while (Battle::Current().map->LoadingProgress() < 1) PlayOnline("run 0.1\n");
        EXPECT_EQ(PlayOnline("run 1\n"), "");
        EXPECT_FALSE(Battle::Current().isLoaded);
    };
    open(NetworkFault::LATE);
    network->fault = NetworkFault::NONE;
    EXPECT_EQ(PlayOnline("run 2\n"), "");
    EXPECT_TRUE(Battle::Current().isLoaded);

    open(NetworkFault::GAME_KILLED);
    World::Get().clock.realNow += 15;
    network->fault = NetworkFault::LATE;  // a new request would wait as long again
    EXPECT_EQ(PlayOnline("wait WorldMap 30\n"), "");
    EXPECT_TRUE(WaitForNotice());
}

TEST_F(NetworkFaults, LateRefusalsEndOnlyTheirOwnBattle) {
    CupScoreTracker::Instance();
    const auto fight = [this](GameMode mode) {
        ScreenStack::Instance().OpenMain("MainMenu");
        ScreenStack::Instance().OpenMain(BattleSetup{.mode = mode, .heroes = {0}});
        EXPECT_EQ(PlayOnline("wait GamePlay 30\nrun 2\n"), "");
    };
    for (const bool isLeft : {true, false}) {
        CreatePlayer();
        SpendEnergy();
        network->fault = NetworkFault::LATE;
        fight(GameMode::TOURNAMENT);
        if (isLeft) fight(GameMode::CAMPAIGN);
        network->fault = NetworkFault::NONE;
        EXPECT_EQ(PlayOnline("run 2\n"), "");
        EXPECT_EQ(ScreenStack::Instance().MainScreenName(), isLeft ? "GamePlay" : "WorldMap");
    }
}

TEST_F(NetworkFaults, CupResultsAndTheirGiftsCountOnce) {
    const int gems = settings["cup"]["1"]["3"]["0"][0]["2"];
    constexpr int kSeason = 7;  // days
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        network->days = 0;
        CreatePlayer();
        CupService::Instance().BeginBattle([](const std::string& refusal) { EXPECT_EQ(refusal, ""); });
        GameClient::WaitForReplies(5s);
        CupResult result;
        result.season = CupService::Instance().Season();
        result.waves = 1, result.secondsEarly = 5, result.duration = 20, result.score = 10;
        const auto open = [&] {
            ScreenStack::Instance().OpenMain(result);
            return PlayOnline("wait TournamentResultScene 5\nrun 0.5\n");
        };
        Profile<CupData>().StoreResult(result);
        network->fault = fault;
        EXPECT_EQ(open(), "");
        ExpectRecovery(fault, fault != NetworkFault::LATE);  // the player does not wait for the response
        Profile<TutorialData>().CompleteTournamentTutorial();
        Profile<Progress>().GetMap(ConfigStatics::TOURNAMENT_REQUIRED_MAP)->stars = 1;
        Profile<Progress>().SaveSoon();
        const auto enter = [this] {
            ScreenStack::Instance().OpenMain("MainMenu");
            ScreenStack::Instance().OpenMain("TournamentScene");
            return PlayOnline("wait TournamentScene/Rewards 10\nrun 2\n");
        };
        EXPECT_EQ(enter(), "");
        EXPECT_FALSE(Profile<CupData>().unsentResult);

        Restart(kSeason);
        HubHooks::UpdateBadges();
        EXPECT_EQ(Badges::Count(BadgeType::TournamentSeason), int(fault != NetworkFault::GAME_KILLED))
            << "before the arena was opened";
        EXPECT_EQ(enter(), "");
        EXPECT_TRUE(Profile<CupData>().hasGifts);
        const float before = Profile<Money>().Gems();
        network->fault = fault;
        EXPECT_EQ(PlayOnline("tap TournamentScene/Rewards\nrun 0.5\n"), "");
        ExpectRecovery(fault);
        EXPECT_EQ(enter(), "");
        EXPECT_EQ(PlayOnline("tap TournamentScene/Rewards\nrun 1\n"), "");
        EXPECT_EQ(Profile<Money>().Gems(), before + float(gems));

        Restart(CupRules::kSeasonsPerGrandSeason * kSeason);
        HubHooks::UpdateBadges();
        EXPECT_EQ(Badges::Count(BadgeType::TournamentSeason), 1) << "for the grand season";
    }
}

TEST_F(NetworkFaults, BackupsAreRestoredUnchanged) {
    const std::string save =
        "wait BackupRestorePopupScene/Backup 5\nrun 0.5\ntap BackupRestorePopupScene/Backup\n"
        "wait RequirePopupScene/Ok 5\nrun 0.5\ntap RequirePopupScene/Ok\nrun 0.5\n";
    const std::string load =
        "wait BackupRestorePopupScene/Restore 5\nrun 0.5\ntap BackupRestorePopupScene/Restore\nrun 0.5\n";
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        CreatePlayer();
        for (const int map : {0, ConfigStatics::REQUIRED_MAP_TO_BACK_UP})
            Profile<Progress>().maps[size_t(map)].stars = 3;
        Profile<Progress>().SaveSoon();
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        PlayWithFault(fault, save);
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        EXPECT_EQ(PlayOnline(save + "run 1\n"), "");

        const std::string player = std::exchange(Profile<UserInfo>().name, "Reed");  // gems would be backed up again
        Profile<UserInfo>().SaveSoon();
        ScreenStack::Instance().OpenMain("MainMenu");
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        PlayWithFault(fault, load);
        EXPECT_EQ(Profile<UserInfo>().name, "Reed") << "the restore was not confirmed";
        ScreenStack::Instance().OpenMain("BackupRestorePopupScene");
        EXPECT_EQ(PlayOnline(load + "wait RequirePopupScene/Ok 5\nrun 0.5\ntap RequirePopupScene/Ok\nrun 2\n"), "");
        EXPECT_EQ(Profile<UserInfo>().name, player);
    }
}

TEST_F(NetworkFaults, TheGameFollowsACorrectionOfTheServersClock) {
    CreatePlayer();
    std::atomic<int> polls = 0;
    network->onHandled = [&polls](const Request& request, const Response&) { polls += request.path == "region"; };
    Node& connection = Node::Make("Connection");
    connection.Add<ServerConnection>();
    const auto load = [this](const std::string& token = "") {
        int result = 0;
        GameClient::SendGet(
            "data/load", {}, [&result](const std::string&, int status) { result = status; },
            GameClient::Headers::SECURED, token);
        EXPECT_EQ(PlayOnline("run 1\n"), "");
        return result;
    };
    EXPECT_EQ(PlayOnline("run 60\n"), "");
    network->minutes += 10;
    EXPECT_EQ(load(), HttpStatus::FORBIDDEN);
    EXPECT_EQ(load(), HttpStatus::OK);

    polls = 0;
    for (int second = 0; second < 60; ++second) EXPECT_EQ(load("another reason"), HttpStatus::FORBIDDEN);
    EXPECT_LE(polls, 2);
    connection.Destroy();
}

TEST_F(NetworkFaults, BackupsWaitForTheServersFirstResponse) {
    CreatePlayer();
    for (MapItem& map : Profile<Progress>().maps) map.stars = 3;
    network->fault = NetworkFault::LATE;
    CloudCopy::CheckForNewer();  // as the start does
    CloudCopy::AutoSave("a gift");
    network->fault = NetworkFault::NONE;
    EXPECT_EQ(PlayOnline("run 11\n"), "");
    EXPECT_TRUE(device->Has("time_backup"));
}

TEST_F(NetworkFaults, CommentsArePostedOnce) {
    const std::string send = "tap Send\nrun 0.5\n";
    const std::string write = "wait CommentLikeScene/Write 5\nrun 1\ntap Write\ntype Build at the bend\n" + send;
    for (const auto& [fault, name] : kNetworkFaults) {
        SCOPED_TRACE(name);
        CreatePlayer();
        const auto open = [&] {
            ScreenStack::Instance().OpenMain("MainMenu");
            ScreenStack::Instance().OpenMain(MapComments{GameMode::CAMPAIGN, playerCount});
            EXPECT_EQ(PlayOnline("wait CommentLikeScene 5\nrun 1\n"), "");
        };
        open();
        PlayWithFault(fault, write);
        open();
        if (Profile<CommentLikeData>().CanComment()) {
            EXPECT_EQ(PlayOnline(send), "") << "the text is still in the field";
        }
        EXPECT_EQ(PlayOnline("expect Comment_0/Words Build at the bend\ngone Comment_1\n"), "");
    }
}

TEST_F(NetworkFaults, OnlyOneRequestAtATimeLooksForASilentServer) {
    CreatePlayer();
    Node& connection = Node::Make("Connection");
    connection.Add<ServerConnection>();
    network->fault = NetworkFault::NO_SERVER;
    GameClient::SendGet("config", {}, {});
    GameClient::WaitForReplies(5s);
    EXPECT_FALSE(GameClient::IsOnline());
    network->fault = NetworkFault::LATE;
    network->requests = 0;
    EXPECT_EQ(PlayOnline("run 9\n"), "");
    network->fault = NetworkFault::NONE;
    EXPECT_EQ(PlayOnline("run 1\n"), "");
    EXPECT_TRUE(GameClient::IsOnline());
    EXPECT_EQ(network->requests, 2) << "for the time, and then for the events";
    connection.Destroy();
}
