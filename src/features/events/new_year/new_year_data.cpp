#include "new_year_data.h"

#include "base/build_settings.h"
#include "base/chance.h"
#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/random_item_data.h"
#include "design/goods/rune_item.h"
#include "features/events/event_packs.h"
#include "features/quests/kept_gifts.h"
#include "player/base_user.h"
#include "player/can_use.h"

REGISTER_SECTION(NewYearData, .cloud = "ny", .load = 265)

REGISTER_COMPONENT(NewYearRules)
const NewYearRules& NewYearRules::Get() { return *World::Get().templates.Get<NewYearRules>("NewYear/Rules"); }
static const NewYearRules& Rules() { return NewYearRules::Get(); }

void NewYearData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_parcels), saved("12", pieces), saved("13", tickets), saved("14", packs), saved("15", m_opens);
    saved("20", m_spins), saved("21", m_milestones), saved("22", m_foundToday), saved("23", m_swappedToday);
    saved("24", m_pauses), saved("25", m_chosen);
}

void NewYearData::InitData() {
    LiveEventData::InitData();
    tickets = m_spins = m_foundToday = m_swappedToday = 0;
    pieces.clear(), packs.InitData(), m_parcels.clear(), m_opens.clear(), m_pauses.clear(), m_milestones.clear(),
        m_chosen.clear();
}

void NewYearData::BeginDay() {
    m_foundToday = m_swappedToday = 0, packs.BeginDay();
    SaveSoon();
}

// What is paid for is his. Tickets are good for one thing only, so the wheel turns for all of them.
void NewYearData::End() {
    KeptGifts& kept = Profile<KeptGifts>();
    for (auto& [parcel, state] : m_parcels)
        for (; state.left > 0; --state.left) kept.Keep(DailyPart(parcel));
    while (tickets > 0) kept.Keep(Fields().at(size_t(Spin()))->GetRandomGift());
    for (const auto& milestone : Milestones())
        if (m_spins >= milestone->itemBuyQuantity && !IsTaken(*milestone))
            kept.Keep(milestone->GetGifts()), Take(*milestone);
}

// ---- Portraits

static const DesignTable<RandomItemLocalData> pieceChances("EventDataLoader/rateDropPieceFromPlayStoryModeData");
static const DesignTable<ExchangePieceHeroGiftData> pieceSwaps("EventDataLoader/exchangePieceHeroData");

Gifts NewYearData::FindPieces(int kind, int draws) {
    const auto row = pieceChances[kind];
    if (!row || !IsOpen() || SecondsLeft() <= Rules().daysWithoutPieces * GameClock::DAY_SECONDS) return {};
    if (m_foundToday >= Rules().piecesADay || !row->CheckRatePointRandom()) return {};
    Gifts found;
    for (int i = 0; i < draws; ++i)
        for (const auto& piece : row->GetRandomGift()) found.push_back(piece);
    m_foundToday += int(found.size());
    SaveSoon();
    return found;
}

// The drawers stand in the order of the special items that stand for them.
static constexpr int kFirstDrawer = int(SpecialItemType::EventNewYearRunePU);

std::vector<ExchangeOffer> NewYearData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : pieceSwaps) {
        ExchangeOffer& offer = offers.emplace_back();
        offer.id = row->id;
        offer.price = row->GetGifts();
        for (const auto& piece : offer.price) {
            const auto own = pieces.find(piece->id);
            offer.owned.push_back(own == pieces.end() ? 0 : own->second);
        }
        AddGift(offer.goods, kFirstDrawer + row->rewardId, 1, ItemType::SpecialItem);
    }
    return offers;
}

void NewYearData::CountSwap() {
    ++m_swappedToday;
    SaveSoon();
}

// The best runes are for those who swap much.
Gifts NewYearData::Surprise(int drawer) const {
    const auto row = std::ranges::find_if(pieceSwaps, [=](const auto& one) { return one->rewardId == drawer; });
    const auto isBest = [](const auto& gift) {
        const auto* rune = dynamic_cast<const RuneItem*>(gift.get());
        return rune && rune->star >= BuildSettings::Instance().limitMaxStarRune;
    };
    for (int i = 0; i < 5 && row != pieceSwaps.end(); ++i) {
        const Gifts gifts = (*row)->GetRewardItem();
        const bool isFine = m_swappedToday >= Rules().plainSwapsADay || std::ranges::none_of(gifts, isBest);
        if (isFine && !gifts.empty()) return gifts;
    }
    return SpecialItem::GetGifts(SpecialItemType::RandomRune3Star, 1);
}

template<int Drawer>
static void Open(Gifts& gifts, int quantity) {
    for (int i = 0; i < quantity; ++i)
        for (const auto& gift : Profile<NewYearData>().Surprise(Drawer)) gifts.push_back(gift);
}
static const SpecialItem drawers[] = {{SpecialItemType(kFirstDrawer), {Open<0>}},
                                      {SpecialItemType(kFirstDrawer + 1), {Open<1>}},
                                      {SpecialItemType(kFirstDrawer + 2), {Open<2>}},
                                      {SpecialItemType(kFirstDrawer + 3), {Open<3>}}};

// ---- The wheel

static const DesignTable<RandomItemLocalData> wheelFields("EventDataLoader/wheelSpinData");
Rows<RandomItemLocalData> NewYearData::Fields() { return wheelFields.All(); }

std::vector<double> NewYearData::Weights() const {
    std::vector<double> weights;
    for (const auto& field : Fields()) {
        const Gifts gifts = field->GetRawItemsData();
        const bool isTooEarly = m_spins < Rules().spinsWithoutCoins && Contains(gifts, ItemType::ANCIENT_COIN);
        weights.push_back(isTooEarly || field->itemsData.empty() ? 0 : field->itemsData[0]->ratePoint);
    }
    return weights;
}

int NewYearData::Spin() {
    const int field = std::max(Chance::DrawWeighted(Weights()), 0);
    --tickets, ++m_spins;
    SaveSoon();
    return field;
}

static const DesignTable<SaleBundleItemData> wheelMilestones("EventDataLoader/wheelGiftBonusData");
Rows<SaleBundleItemData> NewYearData::Milestones() { return wheelMilestones.All(); }
bool NewYearData::IsTaken(const SaleBundleItemData& milestone) const {
    return std::ranges::find(m_milestones, milestone.id) != m_milestones.end();
}
bool NewYearData::CanTake(const SaleBundleItemData& milestone) const {
    return IsOpen() && !IsTaken(milestone) && m_spins >= milestone.itemBuyQuantity;
}
void NewYearData::Take(const SaleBundleItemData& milestone) { m_milestones.push_back(milestone.id); }

bool NewYearData::HasChoice(const SaleBundleItemData& milestone) {
    return std::ranges::any_of(milestone.GetGifts(), [](const auto& gift) {
        return gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
    });
}

void NewYearData::Choose(const Gifts& chosen) {
    m_chosen.clear();
    for (const auto& gift : chosen) m_chosen.push_back(*gift);
    SaveSoon();
}

// What he has got elsewhere meanwhile he may choose anew.
Gifts NewYearData::GiftsOf(const SaleBundleItemData& milestone) const {
    Gifts chosen;
    if (HasChoice(milestone))
        for (const BaseItem& gift : m_chosen) chosen.push_back(gift.Clone());
    return chosen.empty() || !CanUseAll(chosen) ? milestone.GetGifts() : chosen;
}

// ---- Packs

static const DesignTable<SaleBundleItemData> newYearPacks("EventDataLoader/shopIAPData");
Rows<SaleBundleItemData> NewYearData::Packs() { return newYearPacks.All(); }

int64_t NewYearData::SecondsToPack(const ShopItemData& row) const {
    const auto pause = m_pauses.find(row.id);
    return pause == m_pauses.end() ? 0 : pause->second.SecondsLeft(GameClock::Instance().NowInSeconds());
}

void NewYearData::CountPack(const ShopItemData& row) {
    packs.Add(row);
    if (row.timeResetNextBuy > 0) {
        const int64_t now = GameClock::Instance().NowInSeconds();
        m_pauses[row.id].Wait(now, m_opens[row.id] = now + row.timeResetNextBuy);
    }
    SaveSoon();
}

// ---- Parcels

static const DesignTable<SaleBundleItemData> parcels("EventDataLoader/newYearSalebundleData");
static const DesignTable<SaleBundleItemData> parcelParts("EventDataLoader/newYearDailyReceiveData");
Rows<SaleBundleItemData> NewYearData::Parcels() { return parcels.All(); }

Gifts NewYearData::DailyPart(int parcel) {
    const auto row = parcelParts[parcel];
    return row ? row->GetGifts() : Gifts();
}

bool NewYearData::CanBuyParcel(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return IsOpen() && (state == m_parcels.end() || !state->second.isBought) &&
           SecondsLeft() > Rules().parcelDays * GameClock::DAY_SECONDS;
}

void NewYearData::BeginParcel(int parcel) { AddParts(parcel, Rules().parcelDays); }

void NewYearData::AddParts(int parcel, int days) {
    Parcel& state = m_parcels[parcel];
    state = {std::max(state.left + days, 0), GameClock::Instance().GetEndTimeOfDaySeconds() + 1,
             state.isBought || days > 0};
    SaveSoon();
}

int NewYearData::PartsLeft(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return state == m_parcels.end() ? 0 : state->second.left;
}

int NewYearData::PartsTaken(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return state == m_parcels.end() || !state->second.isBought
               ? 0
               : std::max(Rules().parcelDays + 1 - state->second.left, 0);
}

int64_t NewYearData::SecondsToPart(int parcel) const {
    const auto state = m_parcels.find(parcel);
    if (state == m_parcels.end()) return 0;
    return LivedTime::PauseLeft(state->second.opens, GameClock::Instance().NowInSeconds(), GameClock::DAY_SECONDS);
}

bool NewYearData::TakePart(int parcel) {
    if (PartsLeft(parcel) < 1 || SecondsToPart(parcel) > 0) return false;
    AddParts(parcel, -1);
    return true;
}

// ---- What waits

int NewYearData::CountSwaps() const { return int(std::ranges::count_if(Offers(), &ExchangeOffer::IsPossible)); }

int NewYearData::CountMilestones() const {
    return int(std::ranges::count_if(Milestones(), [this](const auto& row) { return CanTake(*row); })) + (tickets > 0);
}

int NewYearData::CountParts() const {
    return int(std::ranges::count_if(
        Parcels(), [this](const auto& row) { return PartsLeft(row->id) > 0 && SecondsToPart(row->id) < 1; }));
}

int NewYearData::CountFreePacks() const {
    return int(std::ranges::count_if(Packs(), [this](const auto& row) {
        return row->CanBuyFree() && packs.CanTake(*row) && SecondsToPack(*row) < 1;
    }));
}
