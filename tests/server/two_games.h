#pragma once
#include "game_process.h"
#include "middleman.h"
#include "stage.h"

#include <gtest/gtest.h>

// Two games that meet on one server. Between them stands somebody who may spoil what they say to each other.
class TwoGames : public testing::Test {
protected:
    struct Competitor {
        explicit Competitor(std::string given) : name(std::move(given)) {}
        const std::string name;
        int begun = 0, best = 0, gems = 0;  // his battles; of all that came to their end; and afterwards
        std::unique_ptr<GameProcess> game;
    };
    static int64_t Now() { return GameServer::SystemClock() / 1000; }
    static int Soak() { return std::getenv("SOAK") ? std::atoi(std::getenv("SOAK")) : 0; }

    explicit TwoGames(int secondsOfSeason);
    virtual Middleman::Trick Choose(const httplib::Request&) { return Middleman::PASS; }

    void StartServer();  // one that runs is killed
    void Open(Competitor& who, const std::string& script, const std::string& screen = "TournamentScene");
    std::vector<int> Finish(Competitor& who);  // what his script printed; it must reach its end

    // The places on the board, as somebody sees them who has not played, and as each of the two does; and his energy.
    void ExpectPlaces();

    static constexpr int kEnergy = 999, kPause = 5;  // seconds
    const TemporaryFolder folder;
    nlohmann::json settings = TestSettings();
    std::unique_ptr<ServerProcess> server;
    Middleman middleman{[this](const httplib::Request& request) { return Choose(request); }};
    Competitor willow{"Willow"}, bramble{"Bramble"};
    Competitor* const both[2] = {&willow, &bramble};
};
