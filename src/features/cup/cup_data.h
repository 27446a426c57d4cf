#pragma once
#include "base/consumed_time.h"
#include "cup_result.h"
#include "player/section.h"

// What the game remembers of the cup: the player's best, and what has not reached the server yet.
class CupData : public Section {
public:
    int64_t seasonEnd = 0;  // of the one in which he has fought: gifts wait from then on
    bool hasGifts = false;  // the server has said so
    int rank = 0;
    float bestScore = 0;
    std::shared_ptr<CupResult> unsentResult;
    int unsentScore = 0;
    std::vector<int> claimedSeasons;  // seasons whose gifts are on their way: the server says again what did not arrive
    int64_t freeBattleDay = 0;        // the last one that has brought free battles,
    int freeBattles = 0;              // so many
    ConsumedTime freeBattleTimer;
    // Energy that was given to him and is not yet on the server. He takes each once for its id, from whatever device;
    // saves of older games have none.
    std::vector<int> pendingEnergy;
    std::vector<std::string> pendingEnergyIds;
    void AddPendingEnergy(int count, std::string id = "");
    int NextPendingEnergy() const;                    // of the first gift, as many as the server takes at once
    void RemovePendingEnergy(const std::string& id);  // they are there
    static constexpr int NONE = -1;
    int orderPrice = NONE;  // of a package for which the server has not answered yet
    std::string orderId;
    bool HasPackageOrder() const { return orderPrice != NONE; }
    bool HasUnsentEnergy() const { return HasPackageOrder() || !pendingEnergy.empty(); }

    CupData() : Section("tournament_config_local") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("s", seasonEnd), saved("g", hasGifts), saved("r", rank), saved("b", bestScore);
        saved("w", unsentResult), saved("ws", unsentScore), saved("c", claimedSeasons), saved("e", pendingEnergy);
        saved("ei", pendingEnergyIds), saved("p", orderPrice), saved("pi", orderId);
        saved("fd", freeBattleDay), saved("fb", freeBattles), saved("fl", freeBattleTimer.consumed);
    }
    // Of two results only the better one counts.
    void StoreResult(const CupResult& result);
    void MergeReplaced(const Section& replaced) override;  // he has fought, and had his free battles, in either game
    void ClearResult();

private:
    static constexpr int kMaxPerRequest = 100;
};
