#include "tower_event_data.h"

#include "base/types/item_type.h"
#include "battle/battle_result.h"

void TowerEventData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", balance), harvest.DescribeSaved(saved), saved("03", packs), saved("04", tower);
}

void TowerEventData::InitData() {
    LiveEventData::InitData();
    balance = 0, harvest = {};
    packs.InitData(), tower.InitData();
}

// What he has won and never fetched waits for him until next year.
void TowerEventData::BeginRun() {
    BattleHarvest kept = harvest;
    InitData();
    kept.BeginDay();
    harvest = kept;
}

void TowerEventData::BeginDay() {
    harvest.BeginDay(), packs.BeginDay();
    SaveSoon();
}

void TowerEventData::Bring(BattleResult& battle) {
    if (SecondsLeftForBattle() <= 0 || harvest.IsDayFull()) return;
    const int worth = BattleHarvest::Worth(battle, m_kind->maps.All(), m_kind->worth.All());
    if (worth < 1) return;
    harvest.Bring(worth + Extra());
    SaveSoon();
    battle.found.push_back(BaseItem(0, worth + Extra(), int(m_kind->token)).Clone());
}

BaseItem TowerEventData::Fetch() {
    const BaseItem fetched(0, harvest.Fetch(), int(m_kind->token));
    balance += fetched.quantity;
    SaveSoon();
    return fetched;
}

int TowerEventData::CountFreePacks() const {
    return int(std::ranges::count_if(Packs(), [this](const auto& pack) {
        return pack->ItemType() == ItemType::FREE_BUNDLE_REWARD && packs.CanTake(*pack);
    }));
}
