#pragma once
#include "faulty_proxy.h"
#include "game_process.h"
#include "server_fixture.h"

#include <gtest/gtest.h>

// Two games that meet on one server, with a proxy between them that can cause faults.
class TwoGames : public testing::Test {
protected:
    struct Competitor {
        explicit Competitor(std::string given) : name(std::move(given)) {}
        const std::string name;
        // bestScore: of all finished battles. gems: after the last battle.
        int battlesStarted = 0, bestScore = 0, gems = 0;
        std::unique_ptr<GameProcess> game;
    };
    static int64_t Now() { return GameServer::SystemClock() / 1000; }
    static int SoakSeconds() { return std::getenv("SOAK") ? std::atoi(std::getenv("SOAK")) : 0; }

    explicit TwoGames(int secondsOfSeason);
    virtual FaultyProxy::Fault ChooseFault(const httplib::Request&) { return FaultyProxy::PASS; }

    void StartServer();  // kills a running server first
    void StartGame(Competitor& competitor, const std::string& script, const std::string& screen = "TournamentScene");
    std::vector<int> FinishGame(Competitor& competitor);  // returns what the script has printed

    // Checks the places on the board, as a visitor and as both players see them, and the players' energy.
    void ExpectRanks();

    static constexpr int kEnergy = 999, kSeasonPause = 5;  // the pause is in seconds
    const TemporaryFolder folder;
    nlohmann::json settings = TestSettings();
    std::unique_ptr<ServerProcess> server;
    FaultyProxy proxy{[this](const httplib::Request& request) { return ChooseFault(request); }};
    Competitor willow{"Willow"}, bramble{"Bramble"};
    Competitor* const competitors[2] = {&willow, &bramble};
};
