#include "mine_rush.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "base/payment_service.h"
#include "design/design_table.h"
#include "player/mine_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "triggered_offers.h"

constexpr int64_t kDurationSeconds = 1800;

static bool IsTimeKnown() { return GameClock::Instance().IsSynced(); }
static const DesignTable<SaleBundleCrystalMineRushItemData> rushPacks(
    "FlashSaleConditionDataLoader/crystalMineRushBundle");

void MineRush::DescribeSaved(SavedFields& saved) {
    saved("00", m_end), saved("01", m_pack), saved("04", m_hasOpened), saved("isOpenScene", wasShown);
}

void MineRush::OpenFirst() {
    constexpr int kRequiredMap = 10;  // as for the mine's button in content/screens/mine.xml
    if (m_hasOpened || !PaymentService::current || !IsTimeKnown() || !Profile<Progress>().HasWonMap(kRequiredMap - 1))
        return;
    m_hasOpened = true;
    Open(Profile<MineData>().Level());
}

void MineRush::OpenAt(int level) {
    if (std::ranges::any_of(rushPacks, [level](const auto& pack) { return pack->rushLevel == level; })) Open(level);
}

void MineRush::Open(int level) {
    const auto& packs = rushPacks.All();
    const auto nextPack = std::ranges::find_if(packs, [level](const auto& pack) { return pack->rushLevel > level; });
    if (nextPack == packs.end() || !PaymentService::current || !IsTimeKnown()) return;
    m_end = GameClock::Instance().NowInSeconds() + kDurationSeconds;
    m_pack = int(nextPack - packs.begin());
    wasShown = false;
}

void MineRush::Close() {
    m_end = 0;
    m_pack = 0;
    wasShown = false;
}

void MineRush::CorrectEndTime() {
    ConsumedTime::CorrectEnd(m_end, GameClock::Instance().NowInSeconds(), kDurationSeconds);
}

int64_t MineRush::SecondsLeft() const {
    return m_end > 0 && IsTimeKnown() ? std::max<int64_t>(m_end - GameClock::Instance().NowInSeconds(), 0) : 0;
}

std::shared_ptr<const SaleBundleCrystalMineRushItemData> MineRush::Pack() const {
    const auto& packs = rushPacks.All();
    return size_t(m_pack) < packs.size() ? packs[size_t(m_pack)] : nullptr;
}

static struct MineListener : Engine::Tracked {
    MineListener() { MineData::LevelledUp.Add<&MineListener::OnMineUpgraded>(this); }
    void OnMineUpgraded(int level) {
        TriggeredOffers& data = Profile<TriggeredOffers>();
        data.conditionalOffers.mineRush.OpenAt(level);
        data.SaveSoon();
    }
} listener;

static const PurchaseHandler levels(ItemType::CRYSTAL_MINE_RUSH,
                                    {.source = "trigger_sale_bundle",
                                     .canBuy =
                                         [](const ShopItemData& row) {
                                             const MineRush& rush =
                                                 Profile<TriggeredOffers>().conditionalOffers.mineRush;
                                             const auto pack = rush.Pack();
                                             return rush.IsOpen() && pack && pack->productID == row.productID &&
                                                    pack->rushLevel > Profile<MineData>().Level();
                                         },
                                     .onBought =
                                         [](const ShopItemData&) {
                                             // This also closes the next offer, which the new level has opened.
                                             Profile<TriggeredOffers>().conditionalOffers.mineRush.Close();
                                             Profile<TriggeredOffers>().SaveSoon();
                                         }});
