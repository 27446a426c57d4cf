#include "cup_data.h"

#include "base/online/wire/caller.h"
#include "base/online/wire/data_encryption.h"
#include "cup_service.h"
#include "player/grant_table.h"
#include "player/profile.h"
#include "player/saving/auto_saver.h"
#include "screens/item_icon.h"

void CupData::Keep(const CupResult& result) {
    bestScore = std::max(bestScore, float(result.score));
    const bool isBetter = !waiting || waiting->season < result.season || waitingScore < result.score;
    if (isBetter) waiting = std::make_shared<CupResult>(result), waitingScore = result.score;
    SaveSoon();
}

void CupData::Inherit(const Section& replaced) {
    const auto& here = static_cast<const CupData&>(replaced);
    if (!waiting && here.waiting) waiting = here.waiting, waitingScore = here.waitingScore;
    if (here.freeDay >= freeDay) freeDay = here.freeDay, freeBattles = here.freeBattles, freeDays = here.freeDays;
}

void CupData::AddBottles(int count, std::string id) {
    bottleIds.resize(bottles.size());
    bottles.push_back(count);
    bottleIds.push_back(id.empty() ? Caller::MakeSecret() : std::move(id));
    SaveSoon();
}

int CupData::NextBottles() const { return std::min(bottles.front(), kMostAtOnce); }

// Not by their place: he may go on with another game by now.
void CupData::TakeBottles(const std::string& id) {
    bottleIds.resize(bottles.size());
    const auto found = std::ranges::find(bottleIds, id);
    if (found == bottleIds.end()) return;
    const auto some = bottles.begin() + (found - bottleIds.begin());
    *some -= kMostAtOnce;
    if (*some > 0) {
        if (!id.empty()) *found = HashHelper::HashSHA256(id);  // the same on each device of his
    } else bottles.erase(some), bottleIds.erase(found);
    SaveSoon();
}

void CupData::ForgetResult() {
    waiting = nullptr, waitingScore = 0;
    SaveSoon();
}

static const ItemIcon points(ItemType::TournamentElo, "Icons/items/cup_points");
static const ItemIcon energyIcon(ItemType::TournamentEnergy, "Icons/items/cup_energy");
static const GrantTable energy(ItemType::TournamentEnergy, [](const Grant& grant) {
    if (grant.item.quantity < 1) return;
    CupData& data = Profile<CupData>();
    data.AddBottles(grant.item.quantity);
    grant.Log(), grant.Save(data);
    // A game that is killed before it remembers the gift would get it once more.
    if (AutoSaver* saver = AutoSaver::Instance()) saver->AfterSaving([] { CupService::Instance().BringEnergy(); });
});

REGISTER_SECTION(CupData, .cloud = "cu", .load = 140)
