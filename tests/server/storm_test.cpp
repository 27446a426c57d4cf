// Two games play while their server is killed, restarted, slowed down and answered for by others. SOAK=10000: a
// thousand times.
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

    // It may fail to get anywhere, but neither hangs nor crashes.
    void WaitForExit(Competitor& who) {
        const auto end = std::chrono::steady_clock::now() + 200s;
        while (!who.game->HasExited() && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(5ms);
        if (!who.game->HasExited()) who.game->Kill(), ADD_FAILURE() << who.name << " hangs";
        const int code = who.game->Wait();
        EXPECT_TRUE(code == 0 || (code == 1 && !hasNoFaults)) << who.name << " " << code << ": " << who.game->Output();
    }
    void PlayBattle(Competitor& who) {
        const std::string mark = folder.path + "/" + who.name + "_plays.png";
        std::filesystem::remove(mark);
        StartGame(who,
                  "wait TournamentScene/Play 20\nrun 1\ntap TournamentScene/Play\nwait SelectHeroScene 20\nrun 0.5\n"
                  "tap SelectHeroScene/Start\nwait CallWave_0 30\ntap CallWave_0/Face\nrun 0.3\ntap CallWave_0/Face\n"
                  "run 1\nshot " +
                      mark + "\nwait TournamentResultScene 3000\nrun 1\nprint ScoreValue\n");
        WaitForExit(who);
        who.battlesStarted += std::filesystem::exists(mark);
        who.bestScore = std::max(who.bestScore, std::atoi(who.game->Output().c_str()));
    }
    void ClaimGift(Competitor& who) {
        StartGame(
            who,
            "wait GiftCodeScene/Code 20\nrun 0.5\ntap GiftCodeScene/Code\ntype CALM\ntap GiftCodeScene/Ok\nrun 3\n",
            "GiftCodeScene");
        WaitForExit(who);
    }
    void SaveCopy(Competitor& who) {
        StartGame(who, "wait BackupRestorePopupScene/Backup 20\nrun 0.5\ntap BackupRestorePopupScene/Backup\nrun 2\n",
                  "BackupRestorePopupScene");
        WaitForExit(who);
    }
    int ReadCrystals(Competitor& who) {
        StartGame(who, "wait ShopScene 20\nrun 1\nprint Crystals\n", "ShopScene");
        return FinishGame(who).at(0);
    }

    std::atomic<bool> hasNoFaults = true;
    std::mutex mutex;
    std::mt19937 random{std::random_device()()};
};

TEST_F(Storm, LosesNothingRandom) {
    StartServer();
    for (Competitor* who : competitors)
        StartGame(*who, "wait TournamentSetNameScene 20\nrun 0.5\ntap TournamentSetNameScene/Name\ntype " + who->name +
                            "\ntap TournamentSetNameScene/Ok\nwait TournamentScene/Hint 20\nrun 1\n");
    for (Competitor* who : competitors) FinishGame(*who);
    const int crystals = ReadCrystals(willow);

    const auto play = [this](const std::stop_token& stop, Competitor* who) {
        do PlayBattle(*who), ClaimGift(*who), SaveCopy(*who);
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
    for (Competitor* who : competitors) EXPECT_EQ(ReadCrystals(*who), crystals + kCrystals) << who->name;
    std::printf("%d and %d battles\n", willow.battlesStarted, bramble.battlesStarted);
}
