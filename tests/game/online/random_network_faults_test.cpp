// One player on two devices uses everything that the server offers, several things at once, while network faults come
// and go. Nothing may be lost, and nothing may come twice.
#include "../random_seeds.h"
#include "base/app_events.h"
#include "base/online/identity.h"
#include "design/goods/vip_service.h"
#include "features/cup/cup_data.h"
#include "features/menu/choose_file_save_scene.h"
#include "network_faults.h"
#include "screens/remembered_index.h"

#include <random>
#include <set>

namespace {
// What the server has granted or charged, by the id of the request, since a repeated request counts once.
struct GrantLog {
    std::map<std::string, int> grantedEnergy;
    std::set<std::string> energyPackages, battles;

    void OnHandled(const Request& request, const Response& response) {
        if (response.status != 200) return;
        const std::string& id = request.Header("request_id");
        const auto is = [&](const char* path) { return request.path == path; };
        if (is("tournament/buy-energy")) {
            if (const std::string* some = request.query.Find("energy")) grantedEnergy[id] = std::stoi(*some);
            else energyPackages.insert(id);
        } else if (is("tournament/start")) battles.insert(id);
    }
    static int Sum(const std::map<std::string, int>& numbers) {
        int sum = 0;
        for (const auto& [id, number] : numbers) sum += number;
        return sum;
    }
};

struct RestoreCounter : Engine::Tracked {
    RestoreCounter() { PlayerProfile::Restored.Add<&RestoreCounter::OnRestored>(this); }
    void OnRestored() { ++count; }
    int count = 0;
};

class RandomNetworkFaults : public NetworkFaults {
protected:
    static constexpr int kCodes = 9, kVip = 8, kInitialGems = 100'000;
    static constexpr float kFrame = 0.05f;

    // Each code brings another number of crystals, so that their sum shows how often each code was granted.
    static std::string CodeText(int number) { return "LANTERN" + std::to_string(number); }
    static int CrystalsOfCode(int number) { return 1 << 2 * number; }
    static int CountClaims(int number) { return int(Profile<Money>().Crystals()) / CrystalsOfCode(number) % 4; }

    void SetUp() override {
        BuildSettings::Instance().initialCrystal = 0;
        SetDrawingEnabled(program.renderer, false);
        json& codes = settings["giftCodes"];
        const json like = codes[0];
        codes.clear();
        for (int i = 0; i < kCodes; ++i) {
            codes.push_back(like);
            codes[size_t(i)]["code"] = CodeText(i);
            codes[size_t(i)]["items"][0]["type"] = int(ItemType::Crystal);
            codes[size_t(i)]["items"][0]["number"] = CrystalsOfCode(i);
        }
    }

    void StartRun(unsigned seed) {
        m_hasFaults = false;
        StopGame(true);
        m_random.seed(seed);
        m_grantLog = {};
        m_typedCodes.clear(), m_forfeitedCodes.clear();
        m_videoEnergy = m_startedBattles = 0;
        m_freeEnergyDays.clear();
        m_isGameReplaced = false, m_hasUnsent = {};
        m_restores.count = 0;
        network.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        network = std::make_shared<FaultyNetwork>(settings, folder);
        network->onHandled = [this](const Request& request, const Response& response) {
            m_grantLog.OnHandled(request, response);
        };
        m_device = 0;
        OpenDevice();
        OpenGame();
        for (MapItem& map : Profile<Progress>().maps) map.stars = map.id < 20 ? 3 : 0;
        UserInfo& user = Profile<UserInfo>();
        user.name = "Willow", user.country = "us";
        Money& money = Profile<Money>();
        money.SetGems(kInitialGems), money.SetVipLevel(kVip), money.SetCrystals(0);
        for (Section* section :
             {static_cast<Section*>(&user), static_cast<Section*>(&money), static_cast<Section*>(&Profile<Progress>())})
            section->SaveSoon();
        GameClient::SendPost("player/update-info", {{"name", user.name}, {"country", "us"}, {"language", "en"}}, {});
        GameClient::WaitForReplies(5s);
        m_identityKey = Identity::Key();
        m_freeEnergyPerDay = int(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay));
        StartGame();
        SettleAndCheck();
        CloudCopy::AutoSave("");  // so that the second device finds a copy
        SettleAndCheck();
    }

    // ---- Time and network

    int Roll(int of) { return int(m_random() % unsigned(of)); }
    void SetFault(NetworkFault fault) {
        if (network->fault == fault) return;
        const int held = network->heldResponses;
        network->fault = fault;
        while (network->releasedResponses < held)
            std::this_thread::sleep_for(100us);  // held responses arrive before any new one
    }
    // Waits until all requests are answered or held back, so that the same seed gives the same game.
    void DeliverResponses() {
        constexpr auto kLong = 20ms;
        while (network->heldResponses == network->releasedResponses) {
            const auto begin = std::chrono::steady_clock::now();
            GameClient::WaitForReplies(kLong);
            if (std::chrono::steady_clock::now() - begin < kLong) return;
        }
        GameClient::RunCallbacks();
    }
    void RunFrame(float seconds) {
        constexpr int kFramesPerFault = 40;
        if (m_hasFaults && Roll(kFramesPerFault) == 0)
            SetFault(Roll(3) == 0 ? NetworkFault::NONE : kNetworkFaults[size_t(Roll(std::size(kNetworkFaults)))].first);
        DeliverResponses();
        program.RunFrame(seconds);
        if (const int64_t day = Profile<CupData>().freeBattleDay) m_freeEnergyDays.insert(day);
        for (int i = 0; i < kCodes && !HasFailure(); ++i)
            EXPECT_LE(CountClaims(i), 1) << CodeText(i) << " has come twice";
    }
    void Run(float seconds) {
        for (; seconds > 0; seconds -= kFrame) RunFrame(kFrame);
    }
    // Plays the script as far as the network allows. Returns whether it came to its end.
    bool TryScript(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        const bool isDone = ScriptRunner([this](float seconds) { RunFrame(seconds); }, {}).Run(in, out);
        if (IsVerbose()) std::cout << (isDone ? "  done " : "  " + out.str());
        return isDone;
    }

    // ---- Devices

    // Opens the current device's storage, a minute later, since the times of saved games are compared in seconds.
    void OpenDevice() {
        network->minutes += 1;
        GameClock::deviceOffset = std::chrono::milliseconds(network->Now() - GameServer::SystemClock());
        m_settings.reset();
        m_settings = std::make_unique<LocalStorage>(folder + "/device" + std::to_string(m_device));
        if (m_device > 0 && !m_identityKey.empty() && Identity::Key() != m_identityKey)
            Identity::ImportKey(m_identityKey);
    }
    void StartGame() {
        ScreenStack::Instance().OpenMain("MainMenu");
        TryScript("run 1\nwait MainMenu/Play 30\nrun 1\n");
        AnswerPopups();
    }
    // Destroys all screens, as the end of the program does. They would write to the next game before it has loaded.
    void StopGame(bool isKilled) {
        if (!isKilled) AppEvents::quit.Raise();
        else saver->DiscardMarked();
        m_hasUnsent[size_t(m_device)] = CloudCopy::IsDue();
        if (!m_hasFaults) {  // see whether another device has gone on: the game itself may ask half a minute later
            World::Get().clock.realNow += 30;
            CloudCopy::CheckForNewer();
            GameClient::WaitForReplies(5s);
        }
        GameClient::Close();
        for (Node* node : std::vector(World::Get().Root().Children()))
            if (node->name != "Ui") node->Destroy();
        RunFrame(kFrame);
        PlayerProfile::Unload(), RememberedIndex::forgetAll.Raise();
        saver = &Node::Make("Services").Add<AutoSaver>();
    }
    void Restart(bool isKilled, int daysLater = 0) {
        if (isKilled) Run(2 * AutoSaver::SAVE_INTERVAL);  // by then actions are saved, and awaited responses are not
        StopGame(isKilled);
        network->days += daysLater;
        OpenDevice();
        const NetworkFault fault = network->fault;
        OpenGame(fault);
        StartGame();
    }

    // ---- Actions of the player

    void AnswerPopups() {
        // The world map asks this question when the response came too late for the start.
        const SavedCopy& newer = CloudCopy::NewerCopy();
        if (!newer.document.empty() && !ScreenStack::Instance().IsScreenOpen(NewerCloudSave::scene))
            ScreenStack::Instance().PopUp(NewerCloudSave{newer}), Run(0.5f);
        for (int i = 0; i < 10; ++i) {
            Screen* front = ScreenStack::Instance().Front();
            const std::string name = front ? front->GetNode().name : "";
            if (name.empty() || name == "MainMenu" || name == "WorldMap") return;
            if (name == "ChooseFileSaveScene") {
                const bool isCloud = Roll(2) == 0;
                const auto before = ClaimedCodes();
                TryScript("run 0.5\ntap ChooseFileSaveScene/" + std::string(isCloud ? "KeepCloud" : "KeepDevice") +
                          "\nrun 1\n");
                NoteReplacedGame(before);
            } else if (name == "RequirePopupScene" && Roll(2) == 0) {
                const auto before = ClaimedCodes();
                TryScript("run 0.5\ntap RequirePopupScene/Ok\nrun 1\n");
                NoteReplacedGame(before);
            } else TryScript("run 0.5\nback\nrun 0.5\n");
        }
    }
    std::set<int> ClaimedCodes() const {
        std::set<int> given;
        for (int i = 0; i < kCodes; ++i)
            if (CountClaims(i) > 0) given.insert(i);
        return given;
    }
    // Remembers whether the player has switched to another saved game, and which codes were lost by that.
    void NoteReplacedGame(const std::set<int>& before) {
        m_isGameReplaced |= m_restores.count > 0;
        for (const int code : before)
            if (CountClaims(code) == 0) m_forfeitedCodes.insert(code), m_isGameReplaced = true;
    }

    void TypeCode(int number) {
        m_typedCodes.insert(number);
        ScreenStack::Instance().AddScreen("GiftCodeScene");
        TryScript("wait GiftCodeScene/Code 5\nrun 0.5\ntap GiftCodeScene/Code\ntype " + CodeText(number) +
                  "\ntap GiftCodeScene/Ok\nrun 0." + std::to_string(Roll(10)) + "\n");
    }

    void RequestSomething() {
        CupService& cup = CupService::Instance();
        const int action = Roll(10);
        if (IsVerbose())
            std::cout << "action " << action << " on " << kNetworkFaults[size_t(network->fault.load())].second << "\n";
        switch (action) {
            case 0:
            case 1:
                return TypeCode(Roll(kCodes));
            case 2:
                ++m_videoEnergy;
                return cup.AddEnergy(1);
            case 3:
                // The game offers no other package while one is on its way.
                if (cup.Rules().version > 0 && !Profile<CupData>().HasPackageOrder()) cup.BuyEnergy([](bool) {});
                return;
            case 4:
                return cup.BeginBattle([this](const std::string& refusal) { m_startedBattles += refusal.empty(); });
            case 5: {
                CupResult result;
                result.season = cup.Season();
                result.waves = 1, result.secondsEarly = 5, result.duration = 20, result.score = 10;
                Profile<CupData>().StoreResult(result);
                return cup.SendResult();
            }
            case 6:
                ScreenStack::Instance().AddScreen("TournamentScene");
                TryScript("wait TournamentScene/Rewards 5\nrun 1\ntap TournamentScene/Rewards\nrun 1\n");
                return;
            case 7:
            case 8:
                ScreenStack::Instance().AddScreen("BackupRestorePopupScene");
                TryScript("wait BackupRestorePopupScene/Backup 5\nrun 0.5\ntap BackupRestorePopupScene/" +
                          std::string(action == 7 ? "Backup" : "Restore") + "\nrun 1\n");
                return;
            default:
                return cup.FetchPlayer([](int) {});
        }
    }

    void InterruptGame() {
        const int event = Roll(5);
        if (IsVerbose()) std::cout << "interruption " << event << "\n";
        switch (event) {
            case 0:
            case 1:
                return Restart(event == 0);
            case 2:
                AppEvents::pause.Raise(true), Run(1), AppEvents::pause.Raise(false);
                return;
            case 3:
                return Restart(false, 1 + 3 * Roll(2));
            default:
                return SwitchDevice();
        }
    }
    // The player continues on the other device.
    void SwitchDevice() {
        bool isQuiet = Roll(2) == 0;
        if (isQuiet) SettleAndCheck(), m_hasFaults = false;
        const auto before = ClaimedCodes();
        const float gems = Profile<Money>().Gems();
        StopGame(!isQuiet && Roll(2) == 0);
        // A player who leaves before the question has come keeps both games, and chooses one after coming back.
        if (m_isGameReplaced && !CloudCopy::NewerCopy().document.empty()) isQuiet = false;
        m_device = 1 - m_device;
        if (m_hasUnsent[size_t(m_device)]) isQuiet = false;  // the player may find a game that the server never got
        OpenDevice();
        // On a new device the player waits for the saved game instead of starting over.
        if (!LocalStorage::Get().Has("time_last_saved")) m_hasFaults = false, SetFault(NetworkFault::NONE);
        OpenGame(network->fault);
        ScreenStack::Instance().OpenMain("MainMenu");
        TryScript("run 1\nwait MainMenu/Play 30\nrun 1\n");
        if (isQuiet) {
            TryScript("wait ChooseFileSaveScene 1\nrun 0.5\ntap ChooseFileSaveScene/KeepCloud\nrun 1\n");
            EXPECT_EQ(ClaimedCodes(), before) << "everything is here, too";
            EXPECT_EQ(Profile<Money>().Gems(), gems);
            m_restores.count = 0;
        } else {
            m_isGameReplaced = true;
            for (const int code : m_typedCodes)  // only the other device may know of requests that are still pending
                if (!before.contains(code)) m_forfeitedCodes.insert(code);
        }
        m_hasFaults = true;
        NoteReplacedGame(before);
        AnswerPopups();
    }

    // ---- Checks

    void SettleAndCheck() {
        const bool wasRough = std::exchange(m_hasFaults, false);
        SetFault(NetworkFault::NONE);
        Run(1);
        ServerConnection::RequestTime();
        Run(1);
        for (int i = 0; i < 10 && ScreenStack::Instance().IsLoadingShown(); ++i) Run(0.5f);  // may still be closing
        EXPECT_FALSE(ScreenStack::Instance().IsLoadingShown());
        CloudCopy::CheckForNewer(), Run(0.5f);  // as the world map does
        AnswerPopups();
        EnterCup();
        Run(1);
        EnterCup();
        CheckEnergyAndGems();
        m_hasFaults = wasRough;
    }
    void CheckEnergyAndGems() {
        const int due = m_videoEnergy + m_freeEnergyPerDay * int(m_freeEnergyDays.size()),
                  brought = GrantLog::Sum(m_grantLog.grantedEnergy);
        EXPECT_LE(brought, due) << "energy has come twice";
        if (m_isGameReplaced) return;
        EXPECT_EQ(brought, due) << "energy is lost";
        EXPECT_LE(m_startedBattles, int(m_grantLog.battles.size()));
        const int paid = CupService::Instance().Rules().energy.price * int(m_grantLog.energyPackages.size());
        EXPECT_GE(int(Profile<Money>().Gems()), kInitialGems - paid) << "paid twice";
    }

    void RunSeed(unsigned seed) {
        StartRun(seed);
        m_hasFaults = true;
        for (int i = 0; i < (IsLongRun() ? 60 : 20) && !HasFailure(); ++i) {
            for (int actions = Roll(3); actions >= 0; --actions) RequestSomething();
            Run(0.1f * float(Roll(30)));
            if (Roll(2) == 0) AnswerPopups();
            if (Roll(4) == 0) InterruptGame();
            if (Roll(6) == 0) SettleAndCheck();
        }
        SettleAndCheck();
        m_hasFaults = false;
        for (const int code : m_typedCodes) {
            for (int i = 0; i < 3 && CountClaims(code) == 0; ++i) AnswerPopups(), TypeCode(code), Run(1);
            EXPECT_TRUE(CountClaims(code) > 0 || m_forfeitedCodes.contains(code)) << CodeText(code);
        }
    }

    std::minstd_rand m_random;
    GrantLog m_grantLog;
    RestoreCounter m_restores;
    std::set<int> m_typedCodes, m_forfeitedCodes;
    std::set<int64_t> m_freeEnergyDays;  // days that have brought free battles
    std::unique_ptr<LocalStorage> m_settings;
    std::string m_identityKey;
    int m_device = 0, m_freeEnergyPerDay = 0, m_videoEnergy = 0, m_startedBattles = 0;
    bool m_hasFaults = false, m_isGameReplaced = false;
    std::array<bool, 2> m_hasUnsent{};  // by device, when the player left it
};
}  // namespace

TEST_F(RandomNetworkFaults, LosesNothingAndBringsNothingTwice) {
    RunRandomSeeds(2, [this](unsigned seed) { RunSeed(seed); });
}
