// One player on two devices, who wants everything that the server has, several things at once, while the road changes
// at each moment: nothing is lost, and nothing comes twice.
#include "../random_walk.h"
#include "base/app_events.h"
#include "base/online/identity.h"
#include "design/goods/vip_service.h"
#include "features/cup/cup_data.h"
#include "features/menu/choose_file_save_scene.h"
#include "rough_road.h"
#include "screens/remembered.h"

#include <random>
#include <set>

namespace {
// What the server has given or taken, each by the id of its request: what it repeats counts once.
struct ServersBook {
    std::map<std::string, int> bottles;
    std::set<std::string> packages, battles;

    void Read(const Request& request, const Response& response) {
        if (response.status != 200) return;
        const std::string& id = request.Header("request_id");
        const auto is = [&](const char* path) { return request.path == path; };
        if (is("tournament/buy-energy")) {
            if (const std::string* some = request.query.Find("energy")) bottles[id] = std::stoi(*some);
            else packages.insert(id);
        } else if (is("tournament/start")) battles.insert(id);
    }
    static int Sum(const std::map<std::string, int>& numbers) {
        int sum = 0;
        for (const auto& [id, number] : numbers) sum += number;
        return sum;
    }
};

struct Restores : Engine::Tracked {
    Restores() { PlayerProfile::Restored.Add<&Restores::Add>(this); }
    void Add() { ++count; }
    int count = 0;
};

class RandomRoad : public RoughRoad {
protected:
    static constexpr int kCodes = 9, kVip = 8, kGems = 100'000;
    static constexpr float kFrame = 0.05f;

    // Each code brings crystals of its own: their number tells how often each has been given.
    static std::string Code(int number) { return "LANTERN" + std::to_string(number); }
    static int Crystals(int number) { return 1 << 2 * number; }
    static int CountGiven(int number) { return int(Profile<Money>().Crystal()) / Crystals(number) % 4; }

    void SetUp() override {
        BuildSettings::Instance().initialCrystal = 0;
        SetSeen(program.renderer, false);
        json& codes = settings["giftCodes"];
        const json like = codes[0];
        codes.clear();
        for (int i = 0; i < kCodes; ++i) {
            codes.push_back(like);
            codes[size_t(i)]["code"] = Code(i);
            codes[size_t(i)]["items"][0]["type"] = int(ItemType::Crystal);
            codes[size_t(i)]["items"][0]["number"] = Crystals(i);
        }
    }

    void Begin(unsigned seed) {
        m_isRough = false;
        Stop(true);
        m_random.seed(seed);
        m_book = {};
        m_typed.clear(), m_forgone.clear();
        m_videos = m_entered = 0;
        m_days.clear();
        m_isForked = false;
        m_restores.count = 0;
        wire.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        wire = std::make_shared<Wire>(settings, folder);
        wire->handled = [this](const Request& request, const Response& response) { m_book.Read(request, response); };
        m_device = 0;
        UseDevice();
        Open();
        for (MapItem& map : Profile<Progress>().maps) map.star = map.id < 20 ? 3 : 0;
        UserInfo& user = Profile<UserInfo>();
        user.name = "Willow", user.country = "us";
        Money& money = Profile<Money>();
        money.SetGem(kGems), money.SetVip(kVip), money.SetCrystal(0);
        for (Section* section :
             {static_cast<Section*>(&user), static_cast<Section*>(&money), static_cast<Section*>(&Profile<Progress>())})
            section->SaveSoon();
        GameClient::CreatePOST("player/update-info", {{"name", user.name}, {"country", "us"}, {"language", "en"}}, {});
        GameClient::DeliverAll(5s);
        m_key = Identity::Key();
        m_free = int(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay));
        StartGame();
        Rest();
        CloudCopy::SaveNow("");  // so that no device has to begin without it
        Rest();
    }

    // ---- Time and the road

    int Chance(int of) { return int(m_random() % unsigned(of)); }
    void SetRoad(Road road) {
        if (wire->road == road) return;
        const int held = wire->held;
        wire->road = road;
        while (wire->released < held) std::this_thread::sleep_for(100us);  // an old answer comes before any new one
    }
    // All that was asked has an answer, or is held up: so the same seed gives the same game.
    void Hear() {
        constexpr auto kLong = 20ms;
        while (wire->held == wire->released) {
            const auto begin = std::chrono::steady_clock::now();
            GameClient::DeliverAll(kLong);
            if (std::chrono::steady_clock::now() - begin < kLong) return;
        }
        GameClient::Deliver();
    }
    void Frame(float seconds) {
        constexpr int kFramesOfARoad = 40;
        if (m_isRough && Chance(kFramesOfARoad) == 0)
            SetRoad(Chance(3) == 0 ? Road::FINE : kRoads[size_t(Chance(std::size(kRoads)))].first);
        Hear();
        program.Frame(seconds);
        if (const int64_t day = Profile<CupData>().freeDay) m_days.insert(day);
        for (int i = 0; i < kCodes && !HasFailure(); ++i) EXPECT_LE(CountGiven(i), 1) << Code(i) << " has come twice";
    }
    void Run(float seconds) {
        for (; seconds > 0; seconds -= kFrame) Frame(kFrame);
    }
    // As far as it goes: nobody knows what the road lets him do.
    bool Try(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        const bool isDone = Driver([this](float seconds) { Frame(seconds); }, {}).Run(in, out);
        if (WalksAloud()) std::cout << (isDone ? "  done " : "  " + out.str());
        return isDone;
    }

    // ---- Devices

    // A minute later: which game is newer is told in seconds.
    void UseDevice() {
        wire->minutes += 1;
        GameClock::deviceIsAhead = std::chrono::milliseconds(wire->Now() - GameServer::SystemClock());
        m_settings.reset();
        m_settings = std::make_unique<Settings>(folder + "/device" + std::to_string(m_device));
        if (m_device > 0 && !m_key.empty() && Identity::Key() != m_key) Identity::Take(m_key);
    }
    void StartGame() {
        ScreenStack::Instance().OpenMain("MainMenu");
        Try("run 1\nwait MainMenu/Play 30\nrun 1\n");
        AnswerAll();
    }
    // No screen outlives the program: it would write to the next game before that one has begun.
    void Stop(bool isKilled) {
        if (!isKilled) AppEvents::quit.Raise();
        else saver->ClearStack();
        GameClient::Close();
        for (Node* node : std::vector(World::Get().Root().Children()))
            if (node->name != "Ui") node->Destroy();
        Frame(kFrame);
        PlayerProfile::Forget(), Remembered::forget.Raise();
        saver = &Node::Make("Services").Add<AutoSaver>();
    }
    void Restart(bool isKilled, int daysLater = 0) {
        if (isKilled) Run(2 * AutoSaver::TIME_DELTA);  // what he did is stored by then, what he awaits is not
        Stop(isKilled);
        wire->days += daysLater;
        UseDevice();
        const Road road = wire->road;
        Open(road);
        StartGame();
    }

    // ---- Wishes

    void AnswerAll() {
        // The world map asks him when the answer came too late for the start.
        const std::string& newer = CloudCopy::Newer();
        if (!newer.empty() && !ScreenStack::Instance().IsSceneInAnyStack(NewerGame::scene))
            ScreenStack::Instance().PopUp(NewerGame{newer}), Run(0.5f);
        for (int i = 0; i < 10; ++i) {
            Screen* front = ScreenStack::Instance().Front();
            const std::string name = front ? front->GetNode().name : "";
            if (name.empty() || name == "MainMenu" || name == "WorldMap") return;
            if (name == "ChooseFileSaveScene") {
                const bool isCloud = Chance(2) == 0;
                const auto before = Given();
                Try("run 0.5\ntap ChooseFileSaveScene/" + std::string(isCloud ? "KeepCloud" : "KeepDevice") +
                    "\nrun 1\n");
                Fork(before);
            } else if (name == "RequirePopupScene" && Chance(2) == 0) {
                const auto before = Given();
                Try("run 0.5\ntap RequirePopupScene/Ok\nrun 1\n");
                Fork(before);
            } else Try("run 0.5\nback\nrun 0.5\n");
        }
    }
    std::set<int> Given() const {
        std::set<int> given;
        for (int i = 0; i < kCodes; ++i)
            if (CountGiven(i) > 0) given.insert(i);
        return given;
    }
    // He goes on with another game, which he has chosen himself.
    void Fork(const std::set<int>& before) {
        m_isForked |= m_restores.count > 0;
        for (const int code : before)
            if (CountGiven(code) == 0) m_forgone.insert(code), m_isForked = true;
    }

    void TypeCode(int number) {
        m_typed.insert(number);
        ScreenStack::Instance().AddScreen("GiftCodeScene");
        Try("wait GiftCodeScene/Code 5\nrun 0.5\ntap GiftCodeScene/Code\ntype " + Code(number) +
            "\ntap GiftCodeScene/Ok\nrun 0." + std::to_string(Chance(10)) + "\n");
    }

    void Wish() {
        CupService& cup = CupService::Instance();
        const int wish = Chance(10);
        if (WalksAloud()) std::cout << "wish " << wish << " on " << kRoads[size_t(wire->road.load())].second << "\n";
        switch (wish) {
            case 0:
            case 1:
                return TypeCode(Chance(kCodes));
            case 2:
                ++m_videos;
                return cup.AddEnergy(1);
            case 3:
                // Nobody is offered another package before the last one is there.
                if (cup.Rules().version > 0 && !Profile<CupData>().IsPackageWanted()) cup.BuyEnergy([](bool) {});
                return;
            case 4:
                return cup.BeginBattle([this](const std::string& refusal) { m_entered += refusal.empty(); });
            case 5: {
                CupResult result;
                result.season = cup.Season();
                result.waves = 1, result.secondsEarly = 5, result.seconds = 20, result.score = 10;
                Profile<CupData>().Keep(result);
                return cup.SendResult();
            }
            case 6:
                ScreenStack::Instance().AddScreen("TournamentScene");
                Try("wait TournamentScene/Rewards 5\nrun 1\ntap TournamentScene/Rewards\nrun 1\n");
                return;
            case 7:
            case 8:
                ScreenStack::Instance().AddScreen("BackupRestorePopupScene");
                Try("wait BackupRestorePopupScene/Backup 5\nrun 0.5\ntap BackupRestorePopupScene/" +
                    std::string(wish == 7 ? "Backup" : "Restore") + "\nrun 1\n");
                return;
            default:
                return cup.FetchPlayer([](int) {});
        }
    }

    void Live() {
        const int event = Chance(5);
        if (WalksAloud()) std::cout << "life " << event << "\n";
        switch (event) {
            case 0:
            case 1:
                return Restart(event == 0);
            case 2:
                AppEvents::pause.Raise(true), Run(1), AppEvents::pause.Raise(false);
                return;
            case 3:
                return Restart(false, 1 + 3 * Chance(2));
            default:
                return Move();
        }
    }
    // He puts this device away, and goes on with the other one.
    void Move() {
        const bool isQuiet = Chance(2) == 0;
        if (isQuiet) Rest(), m_isRough = false;
        const auto before = Given();
        const float gems = Profile<Money>().Gem();
        Stop(!isQuiet && Chance(2) == 0);
        m_device = 1 - m_device;
        UseDevice();
        // Where he has not played yet he waits for his game instead of beginning anew.
        if (!Settings::Get().Has("time_last_saved")) m_isRough = false, SetRoad(Road::FINE);
        Open(wire->road);
        ScreenStack::Instance().OpenMain("MainMenu");
        Try("run 1\nwait MainMenu/Play 30\nrun 1\n");
        if (isQuiet) {
            Try("wait ChooseFileSaveScene 1\nrun 0.5\ntap ChooseFileSaveScene/KeepCloud\nrun 1\n");
            EXPECT_EQ(Given(), before) << "all is here, too";
            EXPECT_EQ(Profile<Money>().Gem(), gems);
            m_restores.count = 0;
        } else {
            m_isForked = true;
            for (const int code : m_typed)  // only the other device may know what the server has still to answer
                if (!before.contains(code)) m_forgone.insert(code);
        }
        m_isRough = true;
        Fork(before);
        AnswerAll();
    }

    // ---- What has become of it

    void Rest() {
        const bool wasRough = std::exchange(m_isRough, false);
        SetRoad(Road::FINE);
        Run(1);
        ServerConnection::AskForTime();
        Run(1);
        for (int i = 0; i < 10 && ScreenStack::Instance().IsShowLoading(); ++i) Run(0.5f);  // for what still opened
        EXPECT_FALSE(ScreenStack::Instance().IsShowLoading());
        if (!CloudCopy::IsSettled()) CloudCopy::Ask(), Run(0.5f);  // as each copy that is due does
        AnswerAll();
        EnterCup();
        Run(1);
        EnterCup();
        Check();
        m_isRough = wasRough;
    }
    void Check() {
        const int due = m_videos + m_free * int(m_days.size()), brought = ServersBook::Sum(m_book.bottles);
        EXPECT_LE(brought, due) << "energy has come twice";
        if (m_isForked) return;
        EXPECT_EQ(brought, due) << "energy is lost";
        EXPECT_LE(m_entered, int(m_book.battles.size()));
        const int paid = CupService::Instance().Rules().energy.price * int(m_book.packages.size());
        EXPECT_GE(int(Profile<Money>().Gem()), kGems - paid) << "paid twice";
    }

    void Wander(unsigned seed) {
        Begin(seed);
        m_isRough = true;
        for (int i = 0; i < (WalksFar() ? 60 : 20) && !HasFailure(); ++i) {
            for (int wishes = Chance(3); wishes >= 0; --wishes) Wish();
            Run(0.1f * float(Chance(30)));
            if (Chance(2) == 0) AnswerAll();
            if (Chance(4) == 0) Live();
            if (Chance(6) == 0) Rest();
        }
        Rest();
        m_isRough = false;
        for (const int code : m_typed) {
            for (int i = 0; i < 3 && CountGiven(code) == 0; ++i) AnswerAll(), TypeCode(code), Run(1);
            EXPECT_TRUE(CountGiven(code) > 0 || m_forgone.contains(code)) << Code(code);
        }
    }

    std::minstd_rand m_random;
    ServersBook m_book;
    Restores m_restores;
    std::set<int> m_typed, m_forgone;
    std::set<int64_t> m_days;  // that have brought free battles
    std::unique_ptr<Settings> m_settings;
    std::string m_key;
    int m_device = 0, m_free = 0, m_videos = 0, m_entered = 0;
    bool m_isRough = false, m_isForked = false;
};
}  // namespace

TEST_F(RandomRoad, LosesNothingAndBringsNothingTwice) {
    WalkAtRandom(2, [this](unsigned seed) { Wander(seed); });
}
