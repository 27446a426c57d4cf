#include "black_market_data.h"

#include "base/game_clock.h"
#include "base/payment_service.h"
#include "base/random.h"
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "player/can_acquire.h"
#include "player/profile.h"

REGISTER_SECTION(BlackMarketData, .cloud = "bm", .load = 265)

static constexpr int64_t kRestockSeconds = 3 * 3600;
static constexpr int kNoPack = -1;

void BlackMarketData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_lastRestock), saved("11", m_soldToday), saved("12", m_stock), saved("13", m_soldInRun);
    saved("14", m_day), saved("15", m_wasShown);
    saved("16", m_restockPeriod.consumed), saved("17", m_dayPeriod.consumed);
}

static const DesignTable marketPacks("BlackMarketDataLoader/package",
                                     GroupsBy<BlackMarketItemData>("item_id", [](auto& packs) {
                                         for (const auto& pack : packs)
                                             pack->SetData(pack->itemId, 0, int(ItemType::BlackMarket));
                                     }));
static Rows<BlackMarketItemData> PacksOf(int stall) {
    Rows<BlackMarketItemData> packs = marketPacks.All();
    std::erase_if(packs, [stall](const auto& pack) { return pack->tabIndex != stall; });
    return packs;
}

Rows<BlackMarketItemData> BlackMarketData::Chests() {
    Rows<BlackMarketItemData> chests = marketPacks.All();
    std::erase_if(chests, [](const auto& pack) { return pack->tabIndex < kStallCount; });
    std::ranges::stable_sort(chests, {}, [](const auto& pack) { return pack->tabIndex; });
    return chests;
}

// ---- Purchases

static bool IsInStock(const std::map<int, int>& sold, int packId, int limit) {
    const auto found = sold.find(packId);
    return limit == 0 || found == sold.end() || found->second < limit;
}

bool BlackMarketData::IsOffered(const BlackMarketItemData& pack) const {
    return std::ranges::all_of(pack.rewardItems, [&](const auto& reward) {
        return IsInStock(m_soldToday, pack.id, reward->dailyLimit) &&
               IsInStock(m_soldInRun, pack.id, reward->totalLimit) && CanAcquire(BaseItem(*reward));
    });
}

bool BlackMarketData::CanBuy(const BlackMarketItemData& pack) const {
    return IsOpen() && IsOffered(pack) && std::ranges::find(m_stock.sold, pack.id) == m_stock.sold.end();
}

void BlackMarketData::CountSold(int packId) {
    ++m_soldToday[packId];
    ++m_soldInRun[packId];
    for (const auto& [stall, places] : m_stock.packs)
        if (std::ranges::any_of(places, [packId](const auto& place) { return place.second == packId; }))
            m_stock.sold.push_back(packId);
    SaveSoon();
}

void BlackMarketData::MarkShown() {
    m_wasShown = 1;
    SaveSoon();
}

// ---- Stock

static int64_t LastRestock() { return GameClock::Instance().NowInSeconds() / kRestockSeconds * kRestockSeconds; }

// Restocks before it clears the counts of the last run, so that packs that were sold out are not in the first stock.
void BlackMarketData::ResetRun() {
    m_soldToday.clear();
    m_lastRestock = LastRestock();
    m_day = GameClock::Instance().NowInDays();
    Restock();
    m_soldInRun.clear();
}

void BlackMarketData::Update() {
    if (!IsOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    m_restockPeriod.end = m_lastRestock + kRestockSeconds;
    m_lastRestock = LastRestock();
    const auto restock = m_restockPeriod.UpdatePeriod(now, m_lastRestock + kRestockSeconds, kRestockSeconds);
    const auto day = m_dayPeriod.UpdateDay(now, m_day);
    if (restock == ConsumedTime::BEGINS) Restock();
    if (day == ConsumedTime::BEGINS) m_soldToday.clear();
    if (restock != ConsumedTime::STAYS || day != ConsumedTime::STAYS) SaveSoon();
}

int64_t BlackMarketData::SecondsToRestock() const {
    return kRestockSeconds - GameClock::Instance().NowInSeconds() % kRestockSeconds;
}

void BlackMarketData::Restock() {
    m_stock = {};
    for (int stall = 0; stall < kStallCount; ++stall) {
        if (stall == kShelf) continue;
        Rows<BlackMarketItemData> packs = PacksOf(stall);
        std::erase_if(packs, [this](const auto& pack) { return !IsOffered(*pack); });
        const auto pack = Random::Pick(packs);
        m_stock.packs[stall][0] = pack ? pack->id : kNoPack;
    }
    FillShelf();
    SaveSoon();
}

bool BlackMarketData::HasOtherPacks() const {
    const auto isOnSale = [this](int packId) {
        return !std::ranges::count(m_stock.sold, packId) && std::ranges::any_of(m_stock.packs, [=](const auto& stall) {
            return std::ranges::any_of(stall.second, [=](const auto& place) { return place.second == packId; });
        });
    };
    return std::ranges::any_of(marketPacks.All(), [&](const auto& pack) {
        const bool isSold = pack->price > 0 && (PaymentService::current || !pack->IsSoldForMoney());
        return isSold && pack->tabIndex < kStallCount && IsOffered(*pack) && !isOnSale(pack->id);
    });
}

using Reward = std::tuple<int, int, int, int>;
static Reward KindOf(const BlackMarketItemData& reward) {
    return {reward.Type(), reward.id, reward.runeStar, reward.runeLevel};
}

// Draws a pack by weight and removes it from `packs`. No reward comes in more than two of the shelf's packs.
static int DrawForShelf(Rows<BlackMarketItemData>& packs, std::map<Reward, int>& rewardCounts) {
    std::erase_if(packs, [&](const auto& pack) {
        return std::ranges::any_of(pack->rewardItems,
                                   [&](const auto& reward) { return rewardCounts[KindOf(*reward)] >= 2; });
    });
    if (packs.empty()) return kNoPack;
    const int place = std::max(Random::PickWeightedBy(packs, [](const auto& pack) { return pack->weight; }), 0);
    const auto pack = packs[size_t(place)];
    packs.erase(packs.begin() + place);
    for (const auto& reward : pack->rewardItems) ++rewardCounts[KindOf(*reward)];
    return pack->id;
}

// The first place is for a free pack, if any is left.
void BlackMarketData::FillShelf() {
    constexpr int kPlaces = 8;
    Rows<BlackMarketItemData> free, priced;
    for (const auto& pack : PacksOf(kShelf))
        if (IsOffered(*pack)) (pack->price > 0 ? priced : free).push_back(pack);
    std::map<int, int>& shelf = m_stock.packs[kShelf];
    std::map<Reward, int> rewardCounts;
    for (int place = 1; place < kPlaces; ++place) shelf[place] = DrawForShelf(priced, rewardCounts);
    if (const int gift = DrawForShelf(free, rewardCounts); gift != kNoPack) shelf[0] = gift;
}

Rows<BlackMarketItemData> BlackMarketData::PacksOnStall(int stall) const {
    Rows<BlackMarketItemData> found;
    const auto places = m_stock.packs.find(stall);
    if (places == m_stock.packs.end()) return found;
    const Rows<BlackMarketItemData> packs = PacksOf(stall);  // skips packs that the table no longer has
    for (const auto& [place, id] : places->second)
        if (const auto pack = std::ranges::find(packs, id, [](const auto& one) { return one->id; });
            pack != packs.end())
            found.push_back(*pack);
    return found;
}
