#include "new_year_data.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/random_gift_data.h"
#include "design/goods/rune_item.h"
#include "features/events/event_packs.h"
#include "player/profile.h"

REGISTER_SECTION(NewYearData, .cloud = "ny", .load = 265)

REGISTER_COMPONENT(NewYearRules)
const NewYearRules& NewYearRules::Get() { return *World::Get().templates.Get<NewYearRules>("NewYear/Rules"); }
static const NewYearRules& Rules() { return NewYearRules::Get(); }

void NewYearData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    parcels.DescribeSaved(saved);
    wheel.DescribeSaved(saved);
    saved("12", pieces), saved("14", packs), saved("15", m_packOpenTimes);
    saved("22", m_foundToday), saved("23", m_exchangedToday), saved("24", m_packCooldowns);
}

void NewYearData::BeginDay() {
    m_foundToday = m_exchangedToday = 0;
    packs.BeginDay();
    SaveSoon();
}

void NewYearData::SettleRun() {
    parcels.StoreUnclaimed();
    wheel.StoreUnclaimed();
}

// ---- Portrait pieces

static const DesignTable<RandomGiftData> pieceChances("EventDataLoader/rateDropPieceFromPlayStoryModeData");
static const DesignTable<HeroPieceExchangeData> pieceOffers("EventDataLoader/exchangePieceHeroData");

Gifts NewYearData::RollPieces(int kind, int draws) {
    const auto row = pieceChances[kind];
    if (!row || SecondsLeftForBattle() <= Rules().daysWithoutPieces * GameClock::GameDaySeconds()) return {};
    if (!row->RollChance()) return {};
    Gifts found;
    for (int i = 0; i < draws; ++i)
        for (const auto& piece : row->GetRandomGift()) found.push_back(piece);
    return ApplyDailyLimit(found);
}

Gifts NewYearData::ApplyDailyLimit(const Gifts& found) {
    if (m_foundToday >= Rules().piecesADay) return {};
    m_foundToday += int(found.size());
    SaveSoon();
    return found;
}

// The special item of the first surprise box. The other boxes follow in the order of `rewardId`.
static constexpr int kFirstSurpriseBox = int(SpecialItemType::EventNewYearRunePU);

std::vector<ExchangeOffer> NewYearData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : pieceOffers) {
        ExchangeOffer& offer = offers.emplace_back();
        offer.id = row->id;
        offer.price = row->GetGifts();
        for (const auto& piece : offer.price) {
            const auto owned = pieces.find(piece->id);
            offer.owned.push_back(owned == pieces.end() ? 0 : owned->second);
        }
        AddGift(offer.goods, kFirstSurpriseBox + row->rewardId, 1, ItemType::SpecialItem);
    }
    return offers;
}

void NewYearData::AddExchange() {
    ++m_exchangedToday;
    SaveSoon();
}

// The best runes come only after a number of exchanges on the same day.
Gifts NewYearData::RollSurprise(int box) const {
    const auto row = std::ranges::find_if(pieceOffers, [=](const auto& exchange) { return exchange->rewardId == box; });
    const auto isBest = [](const auto& gift) {
        const auto* rune = dynamic_cast<const RuneItem*>(gift.get());
        return rune && rune->star >= BuildSettings::Instance().limitMaxStarRune;
    };
    for (int i = 0; i < 5 && row != pieceOffers.end(); ++i) {
        const Gifts gifts = (*row)->GetRandomGift();
        const bool isAllowed = m_exchangedToday >= Rules().plainExchangesADay || std::ranges::none_of(gifts, isBest);
        if (isAllowed && !gifts.empty()) return gifts;
    }
    return SpecialItem::Draw(SpecialItemType::RandomRune3Star, 1);
}

template<int Box>
static void OpenSurpriseBox(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i)
        for (const auto& gift : Profile<NewYearData>().RollSurprise(Box)) gifts.push_back(gift);
}
static const SpecialItem surpriseBoxes[] = {{SpecialItemType(kFirstSurpriseBox), {OpenSurpriseBox<0>}},
                                            {SpecialItemType(kFirstSurpriseBox + 1), {OpenSurpriseBox<1>}},
                                            {SpecialItemType(kFirstSurpriseBox + 2), {OpenSurpriseBox<2>}},
                                            {SpecialItemType(kFirstSurpriseBox + 3), {OpenSurpriseBox<3>}}};

// ---- Packs

static const DesignTable<SaleBundleItemData> newYearPacks("EventDataLoader/shopIAPData");
Rows<SaleBundleItemData> NewYearData::Packs() { return newYearPacks.All(); }

int64_t NewYearData::SecondsToPack(const ShopItemData& row) const {
    const auto cooldown = m_packCooldowns.find(row.id);
    return cooldown == m_packCooldowns.end() ? 0 : cooldown->second.SecondsLeft(GameClock::Instance().NowInSeconds());
}

void NewYearData::AddPack(const ShopItemData& row) {
    packs.Add(row);
    if (row.timeResetNextBuy > 0) {
        const int64_t now = GameClock::Instance().NowInSeconds();
        const int64_t cooldown = row.timeResetNextBuy * GameClock::GameDaySeconds() / GameClock::DAY_SECONDS;
        m_packOpenTimes[row.id] = now + cooldown;
        m_packCooldowns[row.id].StartWait(now, now + cooldown);
    }
    SaveSoon();
}

// ---- Badges

int NewYearData::CountPossibleExchanges() const {
    return int(std::ranges::count_if(Offers(), &ExchangeOffer::CanExchange));
}

int NewYearData::CountFreePacks() const {
    return int(std::ranges::count_if(
        Packs(), [this](const auto& row) { return row->IsFree() && packs.CanTake(*row) && SecondsToPack(*row) < 1; }));
}
