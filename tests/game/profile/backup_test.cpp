#include "../shop/instant_store.h"
#include "../videos/instant_videos.h"
#include "base/app_events.h"
#include "base/files.h"
#include "base/online/backup_client.h"
#include "base/online/wire/data_encryption.h"
#include "base/start_step.h"
#include "base/timer.h"
#include "design/goods/shop_tables.h"
#include "features/account/backup_controller.h"
#include "features/account/restore_controller.h"
#include "features/menu/choose_file_save_scene.h"
#include "features/menu/main_menu_scene.h"
#include "features/quests/quest_lists.h"
#include "features/runes/rune_chests.h"
#include "features/shop/shop_tabs.h"
#include "features/trials/trial_heroes.h"
#include "features/worldmap/team_choice.h"
#include "player/ads_data.h"
#include "player/saving/cloud_copy.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"
#include "screens/video_ads.h"

#include <filesystem>
#include <fstream>

// Copies the game to the cloud and back by taps, with a file in place of the server.
class Backups : public PlayedScreens {
protected:
    Backups() {
        std::filesystem::remove(file);
        BackupClient::SetInstance(std::make_unique<FileBackupClient>(file));
        DailyBackupCounts::wasJustRestored = false;
        CloudCopy::CheckForNewer();
    }
    ~Backups() override {
        BackupClient::SetInstance(nullptr);
        std::filesystem::remove(file);
    }
    // Returns the text of the notice, after answering the question before it, if there is one.
    std::string ReadNotice(const std::string& answer = "") {
        std::istringstream script(
            (answer.empty() ? "" : "wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/" + answer + "\n") +
            "wait NotifyPopupScene\nrun 1\nprint NotifyPopupScene/Text\ngone NotifyPopupScene 5\n");
        std::ostringstream out;
        ScriptRunner driver([&](float seconds) { program.RunFrame(seconds); }, [](const std::string&) { return true; });
        EXPECT_TRUE(driver.Run(script, out)) << out.str();
        std::string text = out.str();
        while (!text.empty() && text.back() == '\n') text.pop_back();
        return text;
    }
    std::string Text(const char* key, const std::vector<TextValue>& values = {}) {
        return program.ui.texts.Get(key, values);
    }
    static void WinFirstMaps() {
        for (int map = 0; map < 6; ++map) Profile<Progress>().maps[size_t(map)].stars = 2;
    }
    SavedCopy CopyInCloud() {
        const std::string text = Files::SafeReadAllText(file).value();
        return {text, HashHelper::EntityTag(text)};
    }
    json ReadCopy() { return json::parse(CopyInCloud().document); }
    // Replaces the copy as another device does, whose clock may be wrong. Returns it.
    SavedCopy PlayElsewhere(int clockError = 0) {
        json copy = ReadCopy();
        copy["11"] = {{"00", GameClock::Instance().NowInSeconds() + clockError}, {"02", ++copyCount}};
        std::ofstream(file) << copy.dump();
        World::Get().clock.realNow += 60;
        return CopyInCloud();
    }
    static void Win() {
        World::Get().clock.realNow += 60;
        CloudCopy::AutoSave("a victory");
    }
    void Backup() {
        BackupController::Instance().Backup([this] { ++doneCount; });
    }
    void Restore() {
        RestoreController::Restore([this] { ++doneCount; });
    }

    const std::string file = (std::filesystem::temp_directory_path() / ("copy" + std::to_string(getpid()))).string();
    int doneCount = 0, copyCount = 0;
};

TEST_F(Backups, ThereAndBack) {
    Backup();
    EXPECT_EQ(ReadNotice(), Text("popup/backup_condition", {4}));
    Profile<Progress>().maps[3].stars = 2;
    Profile<Money>().SetGems(321);
    Restore();
    EXPECT_EQ(ReadNotice(), Text("social/no_copy_here")) << "nothing to ask about";
    Backup();
    EXPECT_EQ(ReadNotice("Ok"), Text("social/backup_here"));
    EXPECT_EQ(doneCount, 1);

    Profile<Money>().SetGems(1);
    Profile<DailyState>().backupRestore.restores = 1;  // the copy says 0
    Restore();
    EXPECT_EQ(ReadNotice("Ok"), Text("social/restore_finish"));
    EXPECT_EQ(doneCount, 2);
    EXPECT_EQ(Profile<Money>().Gems(), 321);
    DailyBackupCounts& today = Profile<DailyState>().backupRestore;
    EXPECT_EQ(today.restores, 2);
    today.RefreshNewDay();
    EXPECT_EQ(today.restores, 2) << "the copy may be of an earlier day";
    today.CountRestore(1);
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    Profile<DailyState>().RefreshData();  // as on the world map; the copy is of today
    today.RefreshNewDay();
    EXPECT_EQ(today.restores, 0);

    today.backups = BuildSettings::Instance().limitBackUp;
    Backup();
    EXPECT_EQ(ReadNotice(), Text("worldmap/max_number"));
    BackupClient::SetInstance(nullptr);
    Restore();
    EXPECT_EQ(ReadNotice(), Text("social/not_autheticate"));
}

TEST_F(Backups, ImportantGainsAreBackedUpAtOnce) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    PaymentService::current = std::make_unique<InstantStore>();
    WinFirstMaps();
    Profile<Money>().SetRuneKeys(1);
    QuestSet::ReloadAll();
    const struct {
        const char* name;
        std::function<void()> act;
    } cases[] = {
        {"a pack",
         [] {
             const auto& packs = Tables::shopPacks.All();
             Purchases::Buy(
                 *std::ranges::find_if(
                     packs, [](const auto& pack) { return pack->IsSoldForMoney() && Purchases::CanBuy(*pack); }),
                 [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
         }},
        {"a quest",
         [] {
             Quest& quest = *QuestLists::Get(QuestLists::DAILY).Quests().at(0);
             quest.SetCount(quest.RequiredCount());
             quest.Claim("test", {});
         }},
        {"the gift of the day",
         [this] {
             ScreenStack::Instance().AddScreen("DailyCheckInScene");
             EXPECT_EQ(Play("wait DailyCheckInScene\nrun 0.5\ntap DailyCheckInScene/Take\nrun 0.5\n"), "");
         }},
        {"a chest of runes", [] { EXPECT_TRUE(RuneChests::Buy(RuneChests::ONE)); }}};
    for (const auto& test : cases) {
        std::filesystem::remove(file);
        CloudCopy::Reset(), CloudCopy::CheckForNewer();
        test.act();
        EXPECT_TRUE(std::filesystem::exists(file)) << test.name;
    }
    const json last = ReadCopy();
    Profile<Money>().SetGems(4321);
    CloudCopy::AutoSave("too soon after the last one");
    EXPECT_EQ(ReadCopy(), last);
    EXPECT_EQ(Play("run 11\n"), "");
    EXPECT_EQ(ReadCopy()["mo"]["g"], 4321);
    PaymentService::current.reset();
}

TEST_F(Backups, DoNotReplaceProgressOfAnotherDevice) {
    struct OlderServer : FileBackupClient {  // replaces any copy
        using FileBackupClient::FileBackupClient;
        void Backup(const std::string& packed, const std::string&, const std::string&,
                    const ReplyCallback& reply) override {
            std::ofstream(ServerName()) << packed;
            reply("", HttpStatus::OK);
        }
        void Restore(const std::string&, const CopyCallback& reply) override { FileBackupClient::Restore("", reply); }
    };
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    const auto test = [&](bool isButton, int clockError) {
        SCOPED_TRACE(clockError);
        const std::string newer = PlayElsewhere(clockError).document;
        if (isButton) Backup(), Play("wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Ok\nrun 1\n");
        else CloudCopy::AutoSave("a victory");
        EXPECT_TRUE(ReadCopy().dump() == newer);
        EXPECT_TRUE(CloudCopy::NewerCopy().document == newer);
        EXPECT_EQ(ScreenStack::Instance().IsScreenOpen("ChooseFileSaveScene"), isButton);
        if (!isButton) ScreenStack::Instance().PopUp(NewerCloudSave{CloudCopy::NewerCopy()});
        EXPECT_EQ(Play("wait ChooseFileSaveScene\nrun 0.5\ntap KeepDevice\nrun 1\n"), "");
        EXPECT_TRUE(CloudCopy::NewerCopy().document.empty());
        EXPECT_FALSE(ReadCopy().dump() == newer) << "the player has kept this game";
        ScreenStack::Instance().BackToMain();
    };
    for (const bool isButton : {false, true})
        for (const int clockError : {-7200, 0, 7200}) test(isButton, clockError);
    CloudCopy::Reset();
    BackupClient::SetInstance(std::make_unique<OlderServer>(file));
    for (const bool isButton : {false, true, false}) test(isButton, 0);
}

TEST_F(Backups, ARestartedGameDoesNotReplaceNewerProgress) {
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    const std::string newer = PlayElsewhere().document;
    Profile<Progress>().SaveSoon();  // without a network
    saver->SaveMarked();
    CloudCopy::Reset();
    StartStep::RunAll();
    CloudCopy::AutoSave("a victory");
    EXPECT_TRUE(CloudCopy::NewerCopy().document == newer);
    EXPECT_TRUE(ReadCopy().dump() == newer);
}

// The player continues on another device before they answer here which game to keep.
TEST_F(Backups, AnOldQuestionDoesNotHideNewerProgress) {
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    Node::Make("Timer").Add<Timer>();
    for (const char* answer : {"KeepDevice", "KeepCloud"}) {
        ScreenStack::Instance().PopUp(NewerCloudSave{PlayElsewhere()});
        ASSERT_EQ(Play("wait ChooseFileSaveScene\nrun 0.5\n"), "");
        const std::string newest = PlayElsewhere().document;
        EXPECT_EQ(Play("tap " + std::string(answer) + "\nrun 2\n"), "");
        EXPECT_TRUE(CloudCopy::NewerCopy().document == newest) << answer;
        EXPECT_TRUE(ReadCopy().dump() == newest) << answer;
    }
}

// Otherwise the player would win battles that only the older game knows.
TEST_F(Backups, AnOpenGameAsksForNewerProgressBeforeTheNextBattle) {
    struct Cloud : FileBackupClient {
        using FileBackupClient::FileBackupClient;
        bool isBroken = false;
        int requests = 0;
        bool IsLocal() const override { return false; }
        void Restore(const std::string& known, const CopyCallback& reply) override {
            ++requests;
            isBroken ? reply({}, 502) : FileBackupClient::Restore(known, reply);
        }
    };
    auto client = std::make_unique<Cloud>(file);
    Cloud& cloud = *client;
    BackupClient::SetInstance(std::move(client));
    Node::Make("Timer").Add<Timer>();
    WinFirstMaps();
    Profile<TutorialData>().SkipMap(0);
    CloudCopy::AutoSave("a victory");
    ScreenStack& screens = ScreenStack::Instance();
    screens.OpenMain("WorldMap");
    EXPECT_EQ(Play("wait WorldMap\nrun 1\n"), "");
    const auto closePopups = [&] {
        while (screens.Front()->GetNode().name != "WorldMap") screens.Close(), Play("run 1\n");
    };
    closePopups();

    cloud.isBroken = true;
    PlayElsewhere();
    GameClock::deviceOffset += std::chrono::hours(2);  // the device sleeps
    cloud.requests = 0;
    EXPECT_EQ(Play("tap WorldMap/Settings\nwait WorldMapSettingScene\nrun 100\n"), "");
    EXPECT_GT(cloud.requests, 2) << "until there is an answer";
    EXPECT_LT(cloud.requests, 6) << "a broken server is not flooded";
    cloud.isBroken = false;
    EXPECT_EQ(Play("run 31\ngone ChooseFileSaveScene 0\nback\ngone WorldMapSettingScene\n"), "");
    EXPECT_EQ(Play("wait ChooseFileSaveScene 9\nrun 0.5\ntap KeepDevice\ngone ChooseFileSaveScene\n"), "");

    PlayElsewhere();  // while this game stays open
    EXPECT_EQ(Play("tap WorldMap/Map_3\nwait SelectHeroScene\nrun 1\ntap SelectHeroScene/Start\n"
                   "wait ChooseFileSaveScene\ngone GamePlay 3\nrun 0.5\ntap KeepDevice\ngone ChooseFileSaveScene\n"),
              "");

    PlayElsewhere();
    AppEvents::focus.Raise(true);
    EXPECT_EQ(Play("tap WorldMap/Settings\nwait WorldMapSettingScene\nrun 1\n"), "");
    TrialHeroes::Instance().StartBattle();
    EXPECT_EQ(Play("wait ChooseFileSaveScene\ngone GamePlay 3\n"), "");
}

// The video's gift would be lost if the player took the other game.
TEST_F(Backups, TheQuestionComesBeforeAVideo) {
    auto service = std::make_unique<InstantVideos>();
    service->result = AdService::SKIPPED;
    const InstantVideos& videos = *service;
    AdService::current = std::move(service);
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    Profile<DailyState>().fortune.isFreeSpinUsed = true;
    const std::pair<std::string, ScreenTarget> cases[] = {
        {"TrialHeroScene/Video", "TrialHeroScene"},
        {"RewardVideoScene/Watch_0", "RewardVideoScene"},
        {"DailyFortune/SpinForVideo", "DailyFortune"},
        {"CrystalMinePopUp/Double", "CrystalMinePopUp"},
        {"DailyCheckInScene/Video", "DailyCheckInScene"},
        {"ShopScene/Item_5/Video", ShopSceneParams{0}},
        {"RewardGiftPopupScene/Double",
         ReceivedGifts{.gifts = {BaseItem(0, 1, int(ItemType::Gem)).Clone()}, .video = AdsPlacementType::QUEST}},
        {"SelectHeroScene/Video", TeamChoice{{.mapId = 3}, {}}}};
    const auto askAndAnswer = [this](const std::string& button, const std::string& answer) {
        PlayElsewhere();
        CloudCopy::CheckForNewer();
        return Play("wait " + button + "\nrun 0.5\ntap " + button + "\nwait ChooseFileSaveScene\nrun 1\n" +
                    "gone NotifyPopupScene 0\ntap ChooseFileSaveScene/" + answer + "\ngone ChooseFileSaveScene\n");
    };
    int shown = 0;
    for (const auto& [button, screen] : cases) {
        ScreenStack::Instance().BackToMain();
        ScreenStack::Instance().PopUp(screen);
        EXPECT_EQ(askAndAnswer(button, "KeepDevice"), "") << button;
        EXPECT_EQ(videos.showCount, shown) << button;
        EXPECT_EQ(Play("run 1\ntap " + button + "\nrun 1\n"), "") << button;
        EXPECT_EQ(videos.showCount, ++shown) << "the second tap on " << button;
    }
    Profile<AdsData>().RemoveAds();
    EXPECT_EQ(askAndAnswer("SelectHeroScene/Video", "KeepCloud"), "");
    EXPECT_EQ(Play("gone SelectHeroScene\n"), "") << "it shows the heroes of the other game";
    AdService::current.reset();
}

TEST_F(Backups, NoQuestionInterruptsABattle) {
    AdService::current = std::make_unique<InstantVideos>();
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    ScreenStack::Instance().OpenMain(BattleSetup{.mapId = 1});
    EXPECT_EQ(Play("wait GamePlay 20\nrun 1\n"), "");
    PlayElsewhere();
    CloudCopy::CheckForNewer();
    ASSERT_FALSE(CloudCopy::NewerCopy().document.empty());
    bool hasGift = false;
    VideoAds::Show(AdsPlacementType::REWARD_END_GAME, [&](bool isWatched) { hasGift = isWatched; });
    EXPECT_EQ(Play("run 1\ngone ChooseFileSaveScene 0\n"), "");
    EXPECT_TRUE(hasGift);
    AdService::current.reset();
}

TEST_F(Backups, AQuestionSaysWhenThePlayerLastPlayedHere) {
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    const std::string played = GameClock::FormatLocalTime(GameClock::Instance().NowInSeconds(), "%Y-%m-%d %H:%M");
    const SavedCopy newer = PlayElsewhere();
    GameClock::deviceOffset += std::chrono::hours(2);
    Profile<Progress>().SaveSoon(), saver->SaveMarked();  // as the world map does when the device wakes
    ScreenStack::Instance().PopUp(NewerCloudSave{newer});
    EXPECT_EQ(Play("wait ChooseFileSaveScene\nexpect ChooseFileSaveScene/Device/Time " +
                   Text("worldmap/time_backup_late", {played}) + "\n"),
              "");
}

// Other devices would ignore a copy with the time of an older save.
TEST_F(Backups, HaveTheTimeAtWhichTheyAreSent) {
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    EXPECT_GE(ReadCopy()["11"]["00"], GameClock::Instance().NowInSeconds() - 5);
}

// The player taps "Save" before the game knows whether the server has a copy.
TEST_F(Backups, TheButtonWaitsForTheFirstAnswer) {
    struct SlowServer : FileBackupClient {
        using FileBackupClient::FileBackupClient;
        std::vector<CopyCallback> pending;
        void Restore(const std::string&, const CopyCallback& callback) override { pending.push_back(callback); }
        void Answer() {
            for (const auto& callback : std::exchange(pending, {})) FileBackupClient::Restore("", callback);
        }
    };
    WinFirstMaps();
    json newer = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    newer["11"] = {{"00", GameClock::Instance().NowInSeconds()}, {"02", 1}};  // made by another device
    for (const bool isNewer : {false, true}) {
        auto client = std::make_unique<SlowServer>(file);
        SlowServer& server = *client;
        BackupClient::SetInstance(std::move(client));
        settings.Delete("known_copies/" + file);
        CloudCopy::Reset(), CloudCopy::CheckForNewer();
        Backup();
        EXPECT_EQ(Play("wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Ok\nrun 1\n"), "");
        if (isNewer) std::ofstream(file) << newer.dump();
        server.Answer();
        if (isNewer) EXPECT_EQ(Play("wait ChooseFileSaveScene\n"), "");
        else EXPECT_EQ(ReadNotice(), Text("social/backup_here"));
        EXPECT_EQ(ReadCopy() == newer, isNewer);
    }
}

// Another device has a newer game, but the player learns that only after the payment.
TEST_F(Backups, PaidGoodsComeAlongToTheChosenGame) {
    PaymentService::current = std::make_unique<InstantStore>();
    WinFirstMaps();
    std::ofstream(file) << PlayerProfile::Instance().MakeCloudCopy();
    PlayElsewhere();
    struct : Engine::Tracked {
        void Count(const ShopItemData&) { ++count; }
        int count = 0;
    } payments;
    Purchases::Paid.Add<&decltype(payments)::Count>(&payments);
    const float before = Profile<Money>().Crystals();
    Purchases::Buy(GoodsOn(ShopTab::CRYSTALS).at(1), [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
    const float after = Profile<Money>().Crystals();
    EXPECT_GT(after, before);
    Profile<TutorialData>().SkipMap(0);
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_EQ(Play("wait ChooseFileSaveScene\nrun 0.5\ntap KeepCloud\nwait RewardGiftPopupScene\n"), "");
    EXPECT_EQ(Profile<Money>().Crystals(), after);

    Win();
    RestoreController::Restore({});
    EXPECT_EQ(ReadNotice("Ok"), Text("social/restore_finish"));
    EXPECT_EQ(Profile<Money>().Crystals(), after) << "this copy has the goods";

    EXPECT_EQ(Play("wait MainMenu/Play 20\nrun 1\n"), "");
    Profile<PurchaseData>().given.clear(), Profile<Money>().SetCrystals(before);  // as on a device that slept meanwhile
    ScreenStack::Instance().PopUp(NewerCloudSave{CopyInCloud()});
    EXPECT_EQ(Play("wait ChooseFileSaveScene\nrun 0.5\ntap KeepDevice\nwait RewardGiftPopupScene\n"), "");
    EXPECT_EQ(Profile<Money>().Crystals(), after);
    EXPECT_EQ(payments.count, 1) << "in the statistics";
    PaymentService::current.reset();
}

TEST_F(Backups, AnUnreadableCopyDoesNotKeepThePlayerFromPlaying) {
    WinFirstMaps();
    CloudCopy::AutoSave("a victory");
    for (const char* purchases : {"7", R"({"0":7})", R"({"3":{"order":{"o":"today"}}})"}) {
        json copy = ReadCopy();
        copy["pu"] = json::parse(purchases);
        std::ofstream(file) << copy.dump();
        const SavedCopy newer = PlayElsewhere();
        ScreenStack::Instance().PopUp(NewerCloudSave{newer});
        EXPECT_EQ(Play("wait ChooseFileSaveScene\nrun 0.5\ntap KeepDevice\nrun 1\n"), "");
        EXPECT_FALSE(CopyInCloud().tag == newer.tag) << purchases;
        EXPECT_EQ(settings.GetString("unreadable/copy"), newer.document) << "its paid goods would be lost";
    }
}

TEST_F(Backups, PendingBackupsAreSentWhenThePlayerLeaves) {
    WinFirstMaps();
    for (const bool isEnd : {false, true}) {
        for (const int gems : {10, isEnd ? 12 : 11}) Profile<Money>().SetGems(gems), CloudCopy::AutoSave("a gift");
        isEnd ? AppEvents::quit.Raise() : AppEvents::pause.Raise(true);
        EXPECT_EQ(ReadCopy()["mo"]["g"], isEnd ? 12 : 11);

        Profile<Money>().SetGems(isEnd ? 3 : 2), Profile<Money>().SaveSoon();  // a purchase without a backup
        AppEvents::pause.Raise(true);
        EXPECT_EQ(ReadCopy()["mo"]["g"], isEnd ? 3 : 2);
    }
}

struct Tunnel : FileBackupClient {
    using FileBackupClient::FileBackupClient;
    bool isDisconnected = true, isOnline = true;  // the game learns later that it is not online
    bool losesAnswers = false;
    int refusal = 500;
    bool IsOnline() const override { return isOnline; }
    void Backup(const std::string& packed, const std::string& description, const std::string& known,
                const ReplyCallback& reply) override {
        if (isDisconnected) return reply("", refusal);
        FileBackupClient::Backup(packed, description, known, [&](const std::string& body, int status) {
            losesAnswers ? reply("", 0) : reply(body, status);
        });
    }
};

TEST_F(Backups, LostBackupsAreSentAgain) {
    auto client = std::make_unique<Tunnel>(file);
    Tunnel& tunnel = *client;
    BackupClient::SetInstance(std::move(client));
    WinFirstMaps();
    for (const int refusal : {400, 403, 404, 429, 500}) {
        std::filesystem::remove(file);
        tunnel.refusal = refusal, tunnel.isDisconnected = true;
        Win();
        EXPECT_EQ(Play("run 31\n"), "");
        EXPECT_FALSE(std::filesystem::exists(file));
        tunnel.isDisconnected = false;
        EXPECT_EQ(Play("run 31\n"), "");
        EXPECT_TRUE(std::filesystem::exists(file)) << refusal;
    }

    Profile<Money>().SetGems(4321), Profile<Money>().SaveSoon();
    tunnel.isDisconnected = true;
    CloudCopy::Send(BackupClient::BY_HAND, [](const std::string&, int) {});
    tunnel.isDisconnected = false;
    AppEvents::pause.Raise(true);
    EXPECT_EQ(ReadCopy()["mo"]["g"], 4321) << "the player leaves after a backup by hand has failed";
}

// The player then continues on another device.
TEST_F(Backups, VictoriesWithoutANetworkAreSentAfterTheNextStart) {
    auto client = std::make_unique<Tunnel>(file);
    Tunnel& tunnel = *client;
    BackupClient::SetInstance(std::move(client));
    const auto restart = [&] {
        AppEvents::quit.Raise(), saver->SaveMarked();
        PlayerProfile::Unload(), CloudCopy::Reset();
        tunnel.isOnline = true, tunnel.isDisconnected = false;
        StartStep::RunAll(), CloudCopy::CheckForNewer();
        EXPECT_EQ(Play("run 31\n"), "");
    };
    WinFirstMaps();
    tunnel.isOnline = false;
    CloudCopy::AutoSave("a victory");
    Profile<Progress>().SaveSoon();
    restart();
    std::string sent = CopyInCloud().tag;
    restart();
    EXPECT_EQ(CopyInCloud().tag, sent) << "a start alone would only make other devices ask";
    tunnel.losesAnswers = true;
    Win();
    sent = CopyInCloud().tag;
    tunnel.losesAnswers = false;
    restart();
    EXPECT_EQ(CopyInCloud().tag, sent) << "the server has this game although its answer was lost";

    const SavedCopy newer = PlayElsewhere();
    tunnel.isOnline = false;
    CloudCopy::Resolve(newer);
    restart();
    EXPECT_FALSE(CopyInCloud().tag == newer.tag) << "the player has kept this game without a network";
}

TEST_F(Backups, OwnCopiesLeadToNoQuestion) {
    auto client = std::make_unique<Tunnel>(file);
    Tunnel& tunnel = *client;
    BackupClient::SetInstance(std::move(client));
    WinFirstMaps();
    tunnel.isDisconnected = false;
    Win();
    const auto play = [](int battles) {
        for (int i = 0; i < battles; ++i) Profile<Money>().SetGems(Profile<Money>().Gems() + 1), Win();
    };
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"the server has answered no save for long", [&] { tunnel.isDisconnected = true, play(50); }},
        {"the server's database was restored",
         [&] {
             const std::string older = CopyInCloud().document;
             play(15), std::ofstream(file) << older;
         }},
        {"the server's database was lost", [&] { std::filesystem::remove(file); }}};
    for (const auto& [name, happen] : cases) {
        happen();
        tunnel.isDisconnected = false;
        World::Get().clock.realNow += 60;
        CloudCopy::CheckForNewer();
        EXPECT_TRUE(CloudCopy::NewerCopy().document.empty()) << name;
        play(1);
        EXPECT_EQ(ReadCopy()["mo"]["g"], Profile<Money>().Gems()) << name;
    }
}

TEST_F(Backups, ADamagedGameDoesNotReplaceItsCopy) {
    for (const bool isGoodCopyDamaged : {false, true}) {
        WinFirstMaps();
        Profile<Progress>().SaveNow();
        Win();
        const std::string whole = CopyInCloud().document, key = Profile<Progress>().key;
        settings.SetString("time_backup", std::to_string(GameClock::Instance().NowInSeconds()));
        settings.SetString(key, "{");
        if (isGoodCopyDamaged) settings.SetString(std::string(Section::kGoodCopyPrefix) + key, "{");
        PlayerProfile::Unload(), CloudCopy::Reset();
        StartStep::RunAll();
        WinFirstMaps();
        Win();
        EXPECT_TRUE(CopyInCloud().document == whole);
        EXPECT_TRUE(CloudCopy::NewerCopy().document == whole);
        CloudCopy::Resolve(CloudCopy::NewerCopy());
        Section::wasRepaired = false;
    }
}

TEST_F(Backups, MissingMoneyLeadsToTheShopAfterAQuestion) {
    int tab = -1;
    const auto answer = [&](bool isYes, int shopTab) { tab = isYes ? shopTab : 99; };
    EXPECT_FALSE(Profile<Money>().RequireBalance(BaseItem(0, 100000, int(ItemType::Crystal)), true, answer));
    EXPECT_EQ(Play("wait RequirePopupScene\nrun 0.5\nexpect RequirePopupScene/Question " +
                   Text("popup/require_buy_crystal") + "\ntap RequirePopupScene/Ok\ngone RequirePopupScene\n"),
              "");
    EXPECT_EQ(tab, 1);
    EXPECT_FALSE(Profile<Money>().RequireBalance(BaseItem(0, 5, int(ItemType::ANCIENT_COIN))));
    EXPECT_EQ(ReadNotice(), Text("popup/not_enough_item", {Text("worldmap/ancient_coin") + " x5"}));
}
