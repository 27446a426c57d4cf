#include "cup_data.h"

#include "base/online/wire/client_credentials.h"
#include "base/online/wire/data_encryption.h"
#include "cup_service.h"
#include "player/grant_handler.h"
#include "player/profile.h"
#include "player/saving/auto_saver.h"
#include "screens/item_icon.h"

void CupData::StoreResult(const CupResult& result) {
    bestScore = std::max(bestScore, float(result.score));
    if (!unsentResult || unsentResult->season < result.season || unsentScore < result.score) {
        unsentResult = std::make_shared<CupResult>(result);
        unsentScore = result.score;
    }
    SaveSoon();
}

void CupData::MergeReplaced(const Section& replaced) {
    const auto& other = static_cast<const CupData&>(replaced);
    if (!unsentResult && other.unsentResult) {
        unsentResult = other.unsentResult;
        unsentScore = other.unsentScore;
    }
    if (other.freeBattleDay >= freeBattleDay) {
        freeBattleDay = other.freeBattleDay;
        freeBattles = other.freeBattles;
        freeBattleTimer = other.freeBattleTimer;
    }
}

void CupData::AddPendingEnergy(int count, std::string id) {
    pendingEnergyIds.resize(pendingEnergy.size());
    pendingEnergy.push_back(count);
    pendingEnergyIds.push_back(id.empty() ? ClientCredentials::MakeRandomId() : std::move(id));
    SaveSoon();
}

int CupData::NextPendingEnergy() const { return std::min(pendingEnergy.front(), kMaxPerRequest); }

// Finds the entry by its ID, not its position: another profile may have been loaded since.
void CupData::RemovePendingEnergy(const std::string& id) {
    pendingEnergyIds.resize(pendingEnergy.size());
    const auto found = std::ranges::find(pendingEnergyIds, id);
    if (found == pendingEnergyIds.end()) return;
    const auto energy = pendingEnergy.begin() + (found - pendingEnergyIds.begin());
    *energy -= kMaxPerRequest;
    if (*energy <= 0) {
        pendingEnergy.erase(energy);
        pendingEnergyIds.erase(found);
    } else if (!id.empty()) *found = HashHelper::HashSHA256(id);  // the same on all of the player's devices
    SaveSoon();
}

void CupData::ClearResult() {
    unsentResult = nullptr;
    unsentScore = 0;
    SaveSoon();
}

static const ItemIcon points(ItemType::TournamentElo, "Icons/items/cup_points");
static const ItemIcon energyIcon(ItemType::TournamentEnergy, "Icons/items/cup_energy");
static const GrantHandler energy(ItemType::TournamentEnergy, [](const Grant& grant) {
    if (grant.item.quantity < 1) return;
    CupData& data = Profile<CupData>();
    data.AddPendingEnergy(grant.item.quantity);
    grant.LogAndSave(data);
    // Send the energy only after saving. A game killed before it has saved would grant the energy again.
    if (AutoSaver* saver = AutoSaver::Instance())
        saver->RunAfterSaving([] { CupService::Instance().SendPendingEnergy(); });
});

REGISTER_SECTION(CupData, .cloud = "cu", .load = 140)
