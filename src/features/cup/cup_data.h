#pragma once
#include "base/lived_time.h"
#include "cup_result.h"
#include "player/section.h"

// What the game remembers of the cup: the player's best, and what has not reached the server yet.
class CupData : public Section {
public:
    int64_t seasonEnd = 0;  // of the one in which he has fought: gifts wait from then on
    bool hasGifts = false;  // the server has said so
    int rank = 0;
    float bestScore = 0;
    std::shared_ptr<CupResult> waiting;
    int waitingScore = 0;
    std::vector<int> claimed;  // seasons whose gifts are on their way: the server says again what did not arrive
    int64_t freeDay = 0;       // the last one that has brought free battles,
    int freeBattles = 0;       // so many
    LivedTime freeDays;
    // Energy that was given to him and is not yet on the server. He takes each once for its id, from whatever device;
    // saves of older games have none.
    std::vector<int> bottles;
    std::vector<std::string> bottleIds;
    void AddBottles(int count, std::string id = "");
    int NextBottles() const;                  // of the first gift, as many as the server takes at once
    void TakeBottles(const std::string& id);  // they are there
    static constexpr int NONE = -1;
    int wantedPrice = NONE;  // of a package for which the server has not answered yet
    std::string wantedId;
    bool IsPackageWanted() const { return wantedPrice != NONE; }
    bool IsAwaitingEnergy() const { return IsPackageWanted() || !bottles.empty(); }

    CupData() : Section("tournament_config_local") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("s", seasonEnd), saved("g", hasGifts), saved("r", rank), saved("b", bestScore);
        saved("w", waiting), saved("ws", waitingScore), saved("c", claimed), saved("e", bottles);
        saved("ei", bottleIds), saved("p", wantedPrice), saved("pi", wantedId);
        saved("fd", freeDay), saved("fb", freeBattles), saved("fl", freeDays.lived);
    }
    // Of two results only the better one counts.
    void Keep(const CupResult& result);
    void Inherit(const Section& replaced) override;  // he has fought, and had his free battles, in either game
    void ForgetResult();

private:
    static constexpr int kMostAtOnce = 100;
};
