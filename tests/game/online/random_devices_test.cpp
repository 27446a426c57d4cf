// One player changes between two devices, with and without a network, and sometimes without the common server. Clocks
// are wrong, games stay open for hours, and home folders are restored from a backup or copied to the other device. No
// progress may be lost unless the player has chosen another game, and no question may come without a reason. Maps stand
// for all progress: each victory wins another one. What the player has paid for belongs to the game that they keep, and
// comes once.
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
#include "features/worldmap/team_choice.h"
#include "network_faults.h"
#include "player/shop/purchase_data.h"
#include "services/server/database.h"

#include <sys/socket.h>
#include <sys/wait.h>

#include <bitset>
#include <random>

namespace {
constexpr const char* kGameKey = "5e1f0001aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa";  // of both devices

// Each device is a process of its own, since an open game remembers what it knew.
class RandomDevices : public NetworkFaults {
protected:
    using Maps = std::bitset<64>;
    enum class Action { WIN, PAY, SAVE, KEEP_CLOUD, KEEP_DEVICE, WAIT, SLEEP, QUIT, KILL };
    static constexpr const char* kActions[] = {"win",  "pay",   "save", "keep cloud", "keep device",
                                               "wait", "sleep", "quit", "kill"};
    struct Command {
        Action action;
        int number, minutes;  // number: of the map or the purchase; minutes: since the test began
        int clockError;       // of the device's clock, in minutes
        bool isAlone;         // the game was started without the common server
        NetworkFault fault;
    };
    struct Game {
        Maps won;
        int goods = 0;
        size_t copy = 0;  // a number for this copy
    };
    struct View {
        Game here, offered, answered;  // offered: if the player is asked; answered: offered before the answer
        bool isAsked = false, isSaved = false, hasFailed = false;
        bool wasOnline = false;  // before the last battle
    };
    // Each purchase brings another number of crystals, so that their sum shows how often each one has come.
    static constexpr int kPurchases = 11;
    static int CrystalsOf(int purchase) { return 1 << 2 * purchase; }
    static Game MakeGame(const Progress& progress, const Money& money) {
        Game game{{}, int(money.Crystals())};
        for (const MapItem& map : progress.maps) game.won[size_t(map.id)] = map.IsWon();
        return game;
    }
    static Game ReadGame(const std::string& copy) {
        Progress progress;
        Money money;
        if (copy.empty()) return {};
        const json document = json::parse(copy);
        SavedFields::Read(document.at(sectionType<Progress>.cloud), progress);
        SavedFields::Read(document.at(sectionType<Money>.cloud), money);
        Game game = MakeGame(progress, money);
        game.copy = std::hash<std::string>()(copy);
        return game;
    }

    // ---- In a device's process

    [[noreturn]] void RunDevice(const std::string& name, int line) {
        device = std::make_unique<LocalStorage>(folder + "/" + name);
        SetDrawingEnabled(program.renderer, false);
        BuildSettings::Instance().initialCrystal = 0;
        for (Command command; read(line, &command, sizeof command) == sizeof command;) {
            const bool isRunning = network != nullptr;
            if (!isRunning) network = std::make_shared<FaultyNetwork>(settings, ServerFolder(name, command.isAlone));
            network->fault = command.fault;
            PassTime(command, isRunning && !m_isAsleep);
            if (!isRunning) StartGame(command.isAlone);
            const View view = Obey(command);
            if (write(line, &view, sizeof view) != sizeof view) break;
        }
        std::cout << std::flush;
        _exit(0);
    }
    void PassTime(const Command& command, bool isAwake) {
        constexpr double kStep = 0.9;  // of a minute; a longer frame would count as sleep
        for (; isAwake && m_time + kStep < command.minutes; World::Get().clock.realNow += 60 * kStep)
            SetTime(m_time + kStep, command.clockError), Run(0.1f);
        SetTime(command.minutes, command.clockError);
    }
    void SetTime(double minutes, int clockError) {
        m_time = minutes;
        network->minutes = int(minutes);
        const auto seconds = std::chrono::milliseconds(int64_t((minutes - int(minutes)) * 60'000));
        const DateTime now = GameClock::FromMilliseconds(network->Now()) + seconds;
        const auto correction = now - GameClock::FromMilliseconds(GameServer::SystemClock());
        GameClock::deviceOffset = correction + std::chrono::minutes(clockError);
        if (!GameClock::Instance().IsSynced()) return;
        GameClock::Reset();
        GameClock::Instance().SetServerTime(now, true);
    }
    void StartGame(bool isAlone) {
        const bool isNew = !device->Has("time_last_saved");
        if (isNew) Identity::ImportKey(kGameKey), network->fault = NetworkFault::NONE;
        host = isAlone ? "" : "common.example", isServerEmbedded = isAlone;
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
    bool CanBeginBattle() {
        ScreenStack::Instance().PopUp(TeamChoice{{.mapId = 1}, {}});
        Run(1);
        if (IsAsked()) return false;
        ScreenStack::Instance().Close();
        const bool isAsked = ChooseFileSaveScene::OpenIfNeeded();
        Run(1);
        return !isAsked;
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
        View view;
        switch (command.action) {
            case Action::WIN:
                World::Get().clock.realNow += 60;  // since the last look at the map
                Run(0.1f);
                view.wasOnline = GameClient::IsOnline();
                if (!CanBeginBattle()) break;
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
                Run(1.5f);                                    // the question shows the newest copy
                view.answered = ReadGame(CloudCopy::NewerCopy().document);
                Tap("tap ChooseFileSaveScene/" +
                    std::string(command.action == Action::KEEP_CLOUD ? "KeepCloud" : "KeepDevice") + "\nrun 2\n");
                OpenMap();
                break;
            case Action::WAIT:
                AppEvents::focus.Raise(true);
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
        view.here = MakeGame(Profile<Progress>(), Profile<Money>());
        view.offered = ReadGame(CloudCopy::NewerCopy().document);
        view.isAsked = IsAsked(), view.isSaved = std::exchange(m_isSaved, false), view.hasFailed = HasFailure();
        return view;
    }

    // ---- In the test's process

    struct Device {
        std::string name;
        NetworkFault fault = NetworkFault::NONE;
        int clockError = 0;
        bool isAlone = false;
        pid_t process = 0;
        int line = -1;
        View view = {};
        Maps declined = {};    // progress of the other game, when the player has kept this one
        bool hasKept = false;  // the server may not know that yet
        // That this device has sent, or that the player has been asked about; of the common server, or of its own.
        std::set<std::pair<bool, size_t>> copies = {};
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
    // Replaces the home folder, as a backup program or a player with a new computer does.
    void CopyHome(const Device& from, Device& to) {
        if (IsVerbose()) std::cout << from.name << " is copied to " << to.name << std::endl;
        std::filesystem::remove_all(folder + "/" + to.name);
        std::filesystem::copy(folder + "/" + from.name, folder + "/" + to.name,
                              std::filesystem::copy_options::recursive);
        to.view = from.view, to.declined = from.declined, to.hasKept = from.hasKept, to.copies = from.copies;
    }
    std::string ServerFolder(const std::string& deviceName, bool isAlone) const {
        return isAlone ? folder + "/" + deviceName : folder;
    }
    Game SavedGame(const Device& there) const {
        const std::string file = ServerFolder(there.name, there.isAlone) + "/server.db";
        if (!std::filesystem::exists(file)) return {};
        const auto copy = DatabaseConnection(file).First<std::string>("SELECT packed FROM copy");
        return ReadGame(copy ? StringCompressor::DecompressString(std::get<0>(*copy)).value() : "");
    }
    void Tell(Device& there, Action action) {
        if (IsVerbose())
            std::cout << m_minutes << " min, " << there.name << (there.isAlone ? " alone" : "") << ": "
                      << kActions[int(action)] << ", " << kNetworkFaults[size_t(there.fault)].second << std::endl;
        const int number = action == Action::WIN ? m_nextMap++ : action == Action::PAY ? m_nextPurchase++ : 0;
        const Command command{action, number, m_minutes, there.clockError, there.isAlone, there.fault};
        const View before = there.view;
        const Game savedBefore = SavedGame(there);
        ASSERT_EQ(write(there.line, &command, sizeof command), sizeof command);
        ASSERT_EQ(read(there.line, &there.view, sizeof there.view), sizeof there.view) << "crashed";
        const View& now = there.view;
        const Game saved = SavedGame(there);
        if (IsVerbose())
            std::cout << "  here  " << now.here.won << "\n  saved " << saved.won << "\n  goods " << std::hex
                      << now.here.goods << std::dec << (now.isAsked ? ", asked" : "") << std::endl;
        EXPECT_FALSE(now.hasFailed);

        const bool isAnswer = action == Action::KEEP_CLOUD || action == Action::KEEP_DEVICE;
        const bool isNew = before.here.won.none();  // a new device continues the saved game
        for (Device& each : m_devices)
            if (!there.isAlone) each.declined &= ~(saved.won & ~savedBefore.won);
        if (action == Action::KEEP_DEVICE) there.declined |= now.answered.won & ~before.here.won;
        const auto isIn = [&there](Maps maps, Maps others) { return (maps & ~others & ~there.declined).none(); };
        EXPECT_TRUE(action == Action::KEEP_CLOUD || (before.here.won & ~now.here.won).none()) << "lost on the device";
        EXPECT_TRUE(isIn(savedBefore.won, saved.won)) << "lost on the server";
        EXPECT_TRUE(!now.isSaved || (now.here.won & ~saved.won).none()) << "not saved";
        const bool isConnected = there.fault == NetworkFault::NONE && !now.isAsked;
        EXPECT_TRUE(!isConnected || action != Action::WAIT || isIn(saved.won, now.here.won)) << "not asked";
        const bool isLooking = action == Action::WAIT || action >= Action::SLEEP;
        const bool hasNews = now.here.won != savedBefore.won || now.here.goods != savedBefore.goods;
        const bool isSent = saved.copy != savedBefore.copy;
        EXPECT_FALSE(isSent && isLooking && !hasNews && !there.hasKept && !there.isAlone) << "sent without a reason";
        there.hasKept = (there.hasKept && !isSent) || action == Action::KEEP_DEVICE;
        const bool hasWon = now.wasOnline && now.here.won != before.here.won;
        EXPECT_TRUE(!isConnected || !hasWon || isIn(savedBefore.won, before.here.won)) << "won in vain";

        if (action == Action::KEEP_CLOUD) there.copies.clear();  // those of other servers belong to the replaced game
        if (isAnswer) there.copies.insert({there.isAlone, now.answered.copy});
        if (isSent || isNew) there.copies.insert({there.isAlone, saved.copy});
        const bool isAskedAnew = now.isAsked && (isAnswer || !before.isAsked);
        EXPECT_FALSE(isAskedAnew && there.copies.contains({there.isAlone, now.offered.copy}))
            << "asked without a reason";

        const int more = action == Action::PAY ? CrystalsOf(number)
                         : isAnswer            ? now.answered.goods
                         : isNew               ? saved.goods
                                               : 0;
        EXPECT_EQ(now.here.goods, before.here.goods | more) << "paid goods";
    }

    void RunSeed(unsigned seed) {
        std::minstd_rand random(seed);
        const auto roll = [&random](int of) { return int(random() % unsigned(of)); };
        network.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        GameServer(settings.dump(), folder + "/server.db");
        m_devices = {{{"phone"}, {"tablet"}}};
        std::array<Device, 2> backups = {{{""}, {""}}};
        m_minutes = 0, m_nextMap = m_nextPurchase = 0;
        Start(m_devices[0]);
        while (m_nextMap <= ConfigStatics::REQUIRED_MAP_TO_BACK_UP) Tell(m_devices[0], Action::WIN);
        size_t current = 0;
        for (int i = 0; i < 24 && !HasFailure(); ++i) {
            m_minutes += roll(20);
            if (roll(4) == 0) current = 1 - current, m_minutes += 5 + roll(300);
            Device& there = m_devices[current];
            Device &backup = backups[current], &other = m_devices[1 - current];
            constexpr NetworkFault kFaults[] = {NetworkFault::NONE, NetworkFault::NONE, NetworkFault::NO_SERVER,
                                                NetworkFault::LOST_RESPONSE};
            if (roll(3) == 0) there.fault = kFaults[roll(std::size(kFaults))];
            if (roll(6) == 0) there.clockError = 60 * (roll(41) - 20);
            if (there.process == 0) {
                const bool isNew = there.view.here.won.none();
                if (!backup.name.empty() && roll(4) == 0) CopyHome(backup, there);
                else if (other.process == 0 && other.view.here.won.any() && roll(4) == 0) CopyHome(other, there);
                else if (!isNew && roll(2) == 0) backup.name = there.name + " backup", CopyHome(there, backup);
                there.isAlone = !there.view.here.won.none() && roll(4) == 0;
                if (there.isAlone) there.fault = NetworkFault::NONE;
                Start(there), Tell(there, Action::WAIT);
                if (roll(4) == 0) {  // the player only looks at the game
                    Tell(there, Action::QUIT), Kill(there);
                    constexpr int kDay = 24 * 60;
                    if (m_minutes < 2 * kDay) m_minutes += roll(kDay);  // later, gifts of ended events would come
                    continue;
                }
            }
            if (there.isAlone) there.fault = NetworkFault::NONE;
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
    double m_time = 0;  // of this device, in minutes
    int m_minutes = 0, m_nextMap = 0, m_nextPurchase = 0;
    bool m_isAsleep = false, m_isSaved = false;
};
}  // namespace

TEST_F(RandomDevices, LoseNoProgressWithoutAQuestion) {
    RunRandomSeeds(4, [this](unsigned seed) { RunSeed(seed); });
}
