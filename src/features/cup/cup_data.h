#pragma once
#include "base/consumed_time.h"
#include "cup_result.h"
#include "player/section.h"

// The player's saved data of the cup: their best score, and what the server has not received yet.
class CupData : public Section {
public:
    int64_t seasonEnd = 0;  // end of the season or grand season that brings the next gifts; 0: none
    bool hasGifts = false;  // the server has gifts that the player has not claimed
    int rank = 0;
    float bestScore = 0;
    std::shared_ptr<CupResult> unsentResult;
    int unsentScore = 0;
    std::vector<int> claimedSeasons;  // seasons whose gifts were requested but have not arrived yet
    int64_t freeBattleDay = 0;        // the last day on which free battles were granted
    int freeBattles = 0;              // granted on that day
    ConsumedTime freeBattleTimer;
    // Energy that the server has not received yet. Each entry has an ID, so that it counts only once even if several
    // devices send it. Saves of older versions have no IDs.
    std::vector<int> pendingEnergy;
    std::vector<std::string> pendingEnergyIds;
    void AddPendingEnergy(int count, std::string id = "");
    int NextPendingEnergy() const;                    // energy of the first entry, up to kMaxPerRequest
    void RemovePendingEnergy(const std::string& id);  // deducts what the server has received in one request
    static constexpr int NONE = -1;
    int orderPrice = NONE;  // of an energy package that the server has not confirmed yet
    std::string orderId;    // not read from "pi", where older saves may have the ID of a package that is already paid
    bool HasPackageOrder() const { return orderPrice != NONE; }
    bool HasUnsentEnergy() const { return HasPackageOrder() || !pendingEnergy.empty(); }

    CupData() : Section("tournament_config_local") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("s", seasonEnd), saved("g", hasGifts), saved("r", rank), saved("b", bestScore);
        saved("w", unsentResult), saved("ws", unsentScore), saved("c", claimedSeasons), saved("e", pendingEnergy);
        saved("ei", pendingEnergyIds), saved("p", orderPrice), saved("po", orderId);
        saved("fd", freeBattleDay), saved("fb", freeBattles), saved("fl", freeBattleTimer.consumed);
    }
    // Stores the result for sending, unless an unsent one of the same season is at least as good.
    void StoreResult(const CupResult& result);
    void MergeReplaced(const Section& replaced) override;  // keeps the unsent result and the free battles
    void ClearResult();

private:
    static constexpr int kMaxPerRequest = 100;
};
