// Two games play while their server is killed and restarted, and a proxy delays, spoils or loses responses. SOAK=10000
// kills the server a thousand times.
#include "two_games.h"

#include <atomic>
#include <random>

using nlohmann::json;
using namespace std::chrono_literals;

class Storm : public TwoGames {
protected:
    static constexpr int kCrystals = 33, kCrystalType = 9;

    Storm() : TwoGames(1000000) {
        settings["giftCodes"] = {{{"code", "CALM"},
                                  {"until", Now() * 2},
                                  {"uses", 100},
                                  {"items", {{{"id", 0}, {"number", kCrystals}, {"type", kCrystalType}}}}}};
    }
    int Roll(int below) {
        const std::lock_guard lock(mutex);
        return int(random() % unsigned(below));
    }
    FaultyProxy::Fault ChooseFault(const httplib::Request&) override {
        return hasNoFaults ? FaultyProxy::PASS : FaultyProxy::Fault(std::min(Roll(60), int(FaultyProxy::PASS)));
    }

    // With faults a script may fail, but the game must neither hang nor crash.
    void WaitForExit(Competitor& competitor) {
        const auto end = std::chrono::steady_clock::now() + 200s;
        while (!competitor.game->HasExited() && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(5ms);
        if (!competitor.game->HasExited()) competitor.game->Kill(), ADD_FAILURE() << competitor.name << " hangs";
        const int code = competitor.game->Wait();
        EXPECT_TRUE(code == 0 || (code == 1 && !hasNoFaults))
            << competitor.name << " " << code << ": " << competitor.game->Output();
    }
    void PlayBattle(Competitor& competitor) {
        const std::string mark = folder.path + "/" + competitor.name + "_plays.png";
        std::filesystem::remove(mark);
        StartGame(competitor,
                  "wait TournamentScene/Play 20\nrun 1\ntap TournamentScene/Play\nwait SelectHeroScene 20\nrun 0.5\n"
                  "tap SelectHeroScene/Start\nwait CallWave_0 30\ntap CallWave_0/Face\nrun 0.3\ntap CallWave_0/Face\n"
                  "run 1\nshot " +
                      mark + "\nwait TournamentResultScene 3000\nrun 1\nprint ScoreValue\n");
        WaitForExit(competitor);
        competitor.battlesStarted += std::filesystem::exists(mark);
        competitor.bestScore = std::max(competitor.bestScore, std::atoi(competitor.game->Output().c_str()));
    }
    void ClaimGift(Competitor& competitor) {
        StartGame(
            competitor,
            "wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype CALM\ntap GiftCodeScene/Ok\nrun 3\n",
            "GiftCodeScene");
        WaitForExit(competitor);
    }
    void SaveCopy(Competitor& competitor) {
        StartGame(competitor,
                  "wait BackupRestorePopupScene/Backup 20\nrun 0.5\ntap BackupRestorePopupScene/Backup\nrun 2\n",
                  "BackupRestorePopupScene");
        WaitForExit(competitor);
    }
    int ReadCrystals(Competitor& competitor) {
        StartGame(competitor, "wait ShopScene 20\nrun 1\nprint Crystals\n", "ShopScene");
        return FinishGame(competitor).at(0);
    }

    std::atomic<bool> hasNoFaults = true;
    std::mutex mutex;
    std::mt19937 random{std::random_device()()};
};

TEST_F(Storm, LosesNothingRandom) {
    StartServer();
    for (Competitor* competitor : competitors)
        StartGame(*competitor, "wait TournamentSetNameScene 20\nrun 0.5\ntap TournamentSetNameScene/Name\ntype " +
                                   competitor->name +
                                   "\ntap TournamentSetNameScene/Ok\nwait TournamentScene/Hint 20\nrun 1\n");
    for (Competitor* competitor : competitors) FinishGame(*competitor);
    const int crystals = ReadCrystals(willow);

    const auto play = [this](const std::stop_token& stop, Competitor* competitor) {
        do PlayBattle(*competitor), ClaimGift(*competitor), SaveCopy(*competitor);
        while (!hasNoFaults && !stop.stop_requested());
    };
    hasNoFaults = false;
    {
        const std::jthread first(play, &willow), second(play, &bramble);
        const int kills = SoakSeconds() ? SoakSeconds() / 10 : 2;
        for (int kill = 0; kill < kills; kill++) StartServer(), std::this_thread::sleep_for(1ms * Roll(600));
    }
    hasNoFaults = true;
    { const std::jthread first(play, &willow), second(play, &bramble); }
    ExpectRanks();
    for (Competitor* competitor : competitors)
        EXPECT_EQ(ReadCrystals(*competitor), crystals + kCrystals) << competitor->name;
    std::printf("%d and %d battles\n", willow.battlesStarted, bramble.battlesStarted);
}
