#include "mine_rush.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "base/store.h"
#include "design/design_table.h"
#include "player/mine_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_table.h"
#include "triggered_offers.h"

constexpr int64_t kSeconds = 1800;

static bool IsTimeKnown() { return GameClock::Instance().IsSyncedTimeWithServer(); }
static const DesignTable<SaleBundleCrystalMineRushItemData> rushPacks(
    "FlashSaleConditionDataLoader/crystalMineRushBundle");

void MineRush::DescribeSaved(SavedFields& saved) {
    saved("00", m_end), saved("01", m_pack), saved("04", m_hasBegun), saved("isOpenScene", isShown);
}

void MineRush::OpenFirst() {
    if (m_hasBegun || !Store::current || !IsTimeKnown() || !Profile<Progress>().HasWonMap(9)) return;
    m_hasBegun = true;
    Open(Profile<MineData>().Level());
}

void MineRush::OpenAt(int level) {
    if (std::ranges::any_of(rushPacks, [level](const auto& pack) { return pack->rushLevel == level; })) Open(level);
}

void MineRush::Open(int level) {
    const auto& packs = rushPacks.All();
    const auto deeper = std::ranges::find_if(packs, [level](const auto& pack) { return pack->rushLevel > level; });
    if (deeper == packs.end() || !Store::current || !IsTimeKnown()) return;
    m_end = GameClock::Instance().NowInSeconds() + kSeconds;
    m_pack = int(deeper - packs.begin());
    isShown = false;
}

void MineRush::CorrectEnd() { LivedTime::BringBack(m_end, GameClock::Instance().NowInSeconds(), kSeconds); }

int64_t MineRush::SecondsLeft() const {
    return m_end > 0 && IsTimeKnown() ? std::max<int64_t>(m_end - GameClock::Instance().NowInSeconds(), 0) : 0;
}

std::shared_ptr<const SaleBundleCrystalMineRushItemData> MineRush::Pack() const {
    const auto& packs = rushPacks.All();
    return size_t(m_pack) < packs.size() ? packs[size_t(m_pack)] : nullptr;
}

static struct Digging : Engine::Tracked {
    Digging() { MineData::Dug.Add<&Digging::OnDug>(this); }
    void OnDug(int level) {
        TriggeredOffers& data = Profile<TriggeredOffers>();
        data.deeds.mine.OpenAt(level);
        data.SaveSoon();
    }
} watch;

static const PurchaseTable levels(ItemType::CRYSTAL_MINE_RUSH,
                                  {.source = "trigger_sale_bundle",
                                   .canBuy =
                                       [](const ShopItemData& row) {
                                           const MineRush& rush = Profile<TriggeredOffers>().deeds.mine;
                                           const auto pack = rush.Pack();
                                           return rush.IsOpen() && pack && pack->productID == row.productID &&
                                                  pack->rushLevel > Profile<MineData>().Level();
                                       },
                                   .bought = [](const ShopItemData&) {  // also what its own new level has opened
                                       Profile<TriggeredOffers>().deeds.mine.Close();
                                       Profile<TriggeredOffers>().SaveSoon();
                                   }});
