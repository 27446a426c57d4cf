// One player changes between two devices, with and without a network. No progress may be lost unless the player has
// chosen the other device's game. Maps stand for all progress: each victory wins another one. What the player has paid
// for belongs to the game that they keep, and comes once.
#include "../random_seeds.h"
#include "base/app_events.h"
#include "base/build_settings.h"
#include "base/online/identity.h"
#include "base/online/wire/string_compressor.h"
#include "base/payment_service.h"
#include "base/timer.h"
#include "design/config_statics.h"
#include "features/account/backup_controller.h"
#include "features/menu/choose_file_save_scene.h"
#include "network_faults.h"
#include "player/shop/purchase_data.h"
#include "services/server/database.h"

#include <sys/socket.h>
#include <sys/wait.h>

#include <bitset>
#include <random>

namespace {
constexpr const char* kGameKey = "5e1f0001aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa";  // of both devices

// Each device is a process of its own, since a sleeping device remembers what it knew.
class RandomDevices : public NetworkFaults {
protected:
    using Maps = std::bitset<64>;
    enum class Action { WIN, PAY, SAVE, KEEP_CLOUD, KEEP_DEVICE, WAIT, SLEEP, QUIT, KILL };
    static constexpr const char* kActions[] = {"win",  "pay",   "save", "keep cloud", "keep device",
                                               "wait", "sleep", "quit", "kill"};
    struct Command {
        Action action;
        int number, minutes;  // number: of the map or the purchase; minutes: since the test began
        NetworkFault fault;
    };
    struct View {
        Maps won, offered;  // offered: in the other game, if the player is asked which one to keep
        int goods = 0, offeredGoods = 0;
        bool isAsked = false, isSaved = false, hasFailed = false;
    };
    static Maps WonMaps(const Progress& progress) {
        Maps maps;
        for (const MapItem& map : progress.maps) maps[size_t(map.id)] = map.IsWon();
        return maps;
    }
    static Maps WonMaps(const std::string& copy) {
        Progress progress;
        if (!copy.empty()) SavedFields::Read(json::parse(copy).at(sectionType<Progress>.cloud), progress);
        return WonMaps(progress);
    }

    // Each purchase brings another number of crystals, so that their sum shows how often each one has come.
    static constexpr int kPurchases = 11;
    static int CrystalsOf(int purchase) { return 1 << 2 * purchase; }
    static int CrystalsIn(const std::string& copy) {
        Money money;
        if (!copy.empty()) SavedFields::Read(json::parse(copy).at(sectionType<Money>.cloud), money);
        return int(money.Crystals());
    }

    // ---- In a device's process

    [[noreturn]] void RunDevice(const std::string& name, int line) {
        network = std::make_shared<FaultyNetwork>(settings, folder);
        device = std::make_unique<LocalStorage>(folder + "/" + name);
        SetDrawingEnabled(program.renderer, false);
        BuildSettings::Instance().initialCrystal = 0;
        bool isRunning = false;
        for (Command command; read(line, &command, sizeof command) == sizeof command;) {
            SetTime(command.minutes);
            network->fault = command.fault;
            if (!std::exchange(isRunning, true)) StartGame();
            const View view = Obey(command);
            if (write(line, &view, sizeof view) != sizeof view) break;
        }
        std::cout << std::flush;
        _exit(0);
    }
    void SetTime(int minutes) {
        network->minutes = minutes;
        GameClock::deviceOffset = std::chrono::milliseconds(network->Now() - GameServer::SystemClock());
        if (!GameClock::Instance().IsSynced()) return;
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::DeviceNow(), true);
    }
    void StartGame() {
        const bool isNew = !device->Has("time_last_saved");
        if (isNew) Identity::ImportKey(kGameKey), network->fault = NetworkFault::NONE;
        OpenGame(network->fault);
        BuildSettings::Instance().limitBackUp = 1000;
        Node& services = Node::Make("Server");
        services.Add<Timer>(), services.Add<ServerConnection>();
        ScreenStack::Instance().OpenMain("MainMenu");
        Tap("wait MainMenu/Play 30\nrun 1\n");
        if (!IsAsked()) OpenMap();
    }
    void Run(float seconds) {
        constexpr float kFrame = 0.1f;
        for (; seconds > 0; seconds -= kFrame) GameClient::WaitForReplies(5s), program.RunFrame(kFrame);
    }
    void Tap(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        EXPECT_TRUE(ScriptRunner([this](float seconds) { Run(seconds); }, {}).Run(in, out)) << out.str();
    }
    static bool IsAsked() { return ScreenStack::Instance().IsScreenOpen(NewerCloudSave::scene); }
    void OpenMap() {
        ScreenStack& screens = ScreenStack::Instance();
        screens.MainScreenName() == "WorldMap" ? screens.ReopenMain() : screens.OpenMain("WorldMap");
        Run(1);
        ReturnToMap();
    }
    // Closes everything that has opened by itself, except for the question.
    void ReturnToMap() {
        ScreenStack& screens = ScreenStack::Instance();
        for (int i = 0; i < 20 && !IsAsked() && screens.Front()->GetNode().name != "WorldMap"; ++i)
            screens.Close(), Run(1);
    }

    static void Pay(int number) {
        PurchaseData& data = Profile<PurchaseData>();
        const std::string order = data.NewOrder();
        PendingPurchase& purchase = data.pending[order];
        purchase.ordered = GameClock::Instance().NowInSeconds();
        purchase.Put({std::make_shared<BaseItem>(0, CrystalsOf(number), int(ItemType::Crystal))});
        PaymentService::orderAnswered.RaiseGuarded(order, true);
    }

    View Obey(const Command& command) {
        if (std::exchange(m_isAsleep, false)) AppEvents::pause.Raise(false);
        Run(1);
        switch (command.action) {
            case Action::WIN:
                World::Get().clock.realNow += 60;  // the battle
                Profile<Progress>().GetMap(command.number)->stars = 3;
                Profile<Progress>().SaveSoon();
                CloudCopy::AutoSave("a victory");
                Run(2);
                OpenMap();
                break;
            case Action::PAY:
                Pay(command.number);
                Run(2);
                ReturnToMap();
                break;
            case Action::SAVE:
                BackupController::Instance().Backup([this] { m_isSaved = true; });
                Tap("wait RequirePopupScene/Ok 5\nrun 0.5\ntap RequirePopupScene/Ok\nrun 2\n");
                break;
            case Action::KEEP_CLOUD:
            case Action::KEEP_DEVICE:
                if (ScreenStack::Instance().Front()->GetNode().name != NewerCloudSave::scene)
                    ScreenStack::Instance().Close(), Run(1);  // gifts cover the question
                Tap("run 0.5\ntap ChooseFileSaveScene/" +
                    std::string(command.action == Action::KEEP_CLOUD ? "KeepCloud" : "KeepDevice") + "\nrun 2\n");
                OpenMap();
                break;
            case Action::WAIT:
                World::Get().clock.realNow += 60;  // the longest pause between two attempts to reach the server
                Run(2);
                ReturnToMap();
                Run(4);
                break;
            case Action::SLEEP:
                AppEvents::pause.Raise(true);
                m_isAsleep = true;
                break;
            case Action::QUIT:
                AppEvents::quit.Raise();
                break;
            default:
                break;
        }
        return {.won = WonMaps(Profile<Progress>()),
                .offered = WonMaps(CloudCopy::NewerCopy()),
                .goods = int(Profile<Money>().Crystals()),
                .offeredGoods = CrystalsIn(CloudCopy::NewerCopy()),
                .isAsked = IsAsked(),
                .isSaved = std::exchange(m_isSaved, false),
                .hasFailed = HasFailure()};
    }

    // ---- In the test's process

    struct Device {
        std::string name;
        NetworkFault fault = NetworkFault::NONE;
        pid_t process = 0;
        int line = -1;
        View view = {};
        Maps declined = {};  // progress of the other game, when the player has kept this one
    };
    void Start(Device& there) {
        int lines[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, lines), 0);
        std::cout << std::flush;
        there.process = fork();
        if (there.process == 0) close(lines[0]), RunDevice(there.name, lines[1]);
        close(lines[1]);
        there.line = lines[0];
    }
    static void Kill(Device& there) {
        if (there.process == 0) return;
        kill(there.process, SIGKILL);
        waitpid(std::exchange(there.process, 0), nullptr, 0);
        close(there.line);
        there.view.isAsked = false;
    }
    std::string SavedCopy() const {
        const auto copy = DatabaseConnection(folder + "/server.db").First<std::string>("SELECT packed FROM copy");
        return copy ? StringCompressor::DecompressString(std::get<0>(*copy)).value() : "";
    }
    void Tell(Device& there, Action action) {
        if (IsVerbose())
            std::cout << m_minutes << " min, " << there.name << ": " << kActions[int(action)] << ", "
                      << kNetworkFaults[size_t(there.fault)].second << std::endl;
        const int number = action == Action::WIN ? m_nextMap++ : action == Action::PAY ? m_nextPurchase++ : 0;
        const Command command{action, number, m_minutes, there.fault};
        const View before = there.view;
        ASSERT_EQ(write(there.line, &command, sizeof command), sizeof command);
        ASSERT_EQ(read(there.line, &there.view, sizeof there.view), sizeof there.view) << "crashed";
        EXPECT_FALSE(there.view.hasFailed);
        const std::string copy = SavedCopy();
        const Maps savedBefore = std::exchange(m_saved, WonMaps(copy));
        if (IsVerbose())
            std::cout << "  here  " << there.view.won << "\n  saved " << m_saved << "\n  goods " << std::hex
                      << there.view.goods << std::dec << std::endl;
        const bool isAnswer = action == Action::KEEP_CLOUD || action == Action::KEEP_DEVICE;
        if (before.isAsked && !isAnswer) {  // the question still stands
            there.view.offered = before.offered;
            there.view.offeredGoods = before.offeredGoods;
        }
        for (Device& each : m_devices) each.declined &= ~(m_saved & ~savedBefore);
        if (action == Action::KEEP_DEVICE) there.declined |= before.offered & ~before.won;
        EXPECT_TRUE(action == Action::KEEP_CLOUD || (before.won & ~there.view.won).none()) << "lost on the device";
        EXPECT_TRUE((savedBefore & ~m_saved & ~there.declined).none()) << "lost on the server";
        EXPECT_TRUE(!there.view.isSaved || (there.view.won & ~m_saved).none()) << "not saved";
        const bool mustKnowAll = action == Action::WAIT && there.fault == NetworkFault::NONE && !there.view.isAsked;
        EXPECT_TRUE(!mustKnowAll || (m_saved & ~there.view.won & ~there.declined).none()) << "not asked";
        const int more = action == Action::PAY ? CrystalsOf(number)
                         : isAnswer            ? before.offeredGoods
                         : before.won.none()   ? CrystalsIn(copy)  // a new device continues the saved game
                                               : 0;
        EXPECT_EQ(there.view.goods, before.goods | more) << "paid goods";
    }

    void RunSeed(unsigned seed) {
        std::minstd_rand random(seed);
        const auto roll = [&random](int of) { return int(random() % unsigned(of)); };
        network.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        GameServer(settings.dump(), folder + "/server.db");
        m_devices = {{{"phone"}, {"tablet"}}};
        m_minutes = 0, m_nextMap = m_nextPurchase = 0, m_saved.reset();
        Start(m_devices[0]);
        while (m_nextMap <= ConfigStatics::REQUIRED_MAP_TO_BACK_UP) Tell(m_devices[0], Action::WIN);
        size_t current = 0;
        for (int i = 0; i < 24 && !HasFailure(); ++i) {
            m_minutes += roll(20);
            if (roll(4) == 0) current = 1 - current, m_minutes += 5 + roll(600);
            Device& there = m_devices[current];
            constexpr NetworkFault kFaults[] = {NetworkFault::NONE, NetworkFault::NONE, NetworkFault::NO_SERVER,
                                                NetworkFault::LOST_RESPONSE};
            if (roll(3) == 0) there.fault = kFaults[roll(std::size(kFaults))];
            if (there.process == 0) Start(there), Tell(there, Action::WAIT);
            if (there.view.isAsked && roll(2) == 0)
                Tell(there, roll(2) == 0 ? Action::KEEP_CLOUD : Action::KEEP_DEVICE);
            constexpr Action kChoices[] = {Action::WIN,  Action::WIN,   Action::WIN,  Action::PAY, Action::SAVE,
                                           Action::WAIT, Action::SLEEP, Action::QUIT, Action::KILL};
            const Action action = kChoices[roll(std::size(kChoices))];
            if (there.view.isAsked && action <= Action::SAVE) continue;  // the question lets the player do nothing else
            if (action == Action::PAY && m_nextPurchase == kPurchases) continue;
            if (action != Action::KILL) Tell(there, action);
            if (action >= Action::QUIT) Kill(there);
        }
        for (Device& each : m_devices) Kill(each);
    }

    std::array<Device, 2> m_devices;
    Maps m_saved;  // on the server
    int m_minutes = 0, m_nextMap = 0, m_nextPurchase = 0;
    bool m_isAsleep = false, m_isSaved = false;
};
}  // namespace

TEST_F(RandomDevices, LoseNoProgressWithoutAQuestion) {
    RunRandomSeeds(4, [this](unsigned seed) { RunSeed(seed); });
}
