#pragma once
#include "faulty_proxy.h"
#include "game_process.h"
#include "server_fixture.h"

#include <gtest/gtest.h>

// Two games that meet on one server. Between them stands somebody who may spoil what they say to each other.
class TwoGames : public testing::Test {
protected:
    struct Competitor {
        explicit Competitor(std::string given) : name(std::move(given)) {}
        const std::string name;
        int battlesStarted = 0, bestScore = 0, gems = 0;  // his battles; of all that came to their end; and afterwards
        std::unique_ptr<GameProcess> game;
    };
    static int64_t Now() { return GameServer::SystemClock() / 1000; }
    static int SoakSeconds() { return std::getenv("SOAK") ? std::atoi(std::getenv("SOAK")) : 0; }

    explicit TwoGames(int secondsOfSeason);
    virtual FaultyProxy::Fault ChooseFault(const httplib::Request&) { return FaultyProxy::PASS; }

    void StartServer();  // one that runs is killed
    void StartGame(Competitor& competitor, const std::string& script, const std::string& screen = "TournamentScene");
    std::vector<int> FinishGame(Competitor& competitor);  // what his script printed; it must reach its end

    // The places on the board, as somebody sees them who has not played, and as each of the two does; and his energy.
    void ExpectRanks();

    static constexpr int kEnergy = 999, kSeasonPause = 5;  // seconds
    const TemporaryFolder folder;
    nlohmann::json settings = TestSettings();
    std::unique_ptr<ServerProcess> server;
    FaultyProxy proxy{[this](const httplib::Request& request) { return ChooseFault(request); }};
    Competitor willow{"Willow"}, bramble{"Bramble"};
    Competitor* const competitors[2] = {&willow, &bramble};
};
