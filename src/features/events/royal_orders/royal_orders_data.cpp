#include "royal_orders_data.h"

#include "base/game_clock.h"
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event.h"
#include "features/quests/kept_gifts.h"
#include "player/grant_table.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/shop/purchase_table.h"
#include "screens/item_icon.h"

REGISTER_SECTION(RoyalOrdersData, .cloud = "ro", .load = 262)

static RoyalOrdersData& RoyalOrders() { return Profile<RoyalOrdersData>(); }

static const LiveEvent event({.type = RoyalOrdersData::TYPE,
                              .scene = "BattleOrderEventScene",
                              .data = []() -> LiveEventData& { return RoyalOrders(); },
                              .count = [] { return RoyalOrders().CountWaiting(); },
                              .refresh = [] { RoyalOrders().Refresh(); }});

static const ItemIcon badge(ItemType::RoyalBadge, "Icons/items/royal_badge");
static const GrantTable badges(ItemType::RoyalBadge, [](const Grant& grant) {
    RoyalOrders().AddBadges(grant.item.quantity);
    grant.Log();
});
static const KeptGifts::Points points(ItemType::RoyalBadge);
static const PurchaseTable elite(
    ItemType::BattleOrderBundle,
    {.source = "event_bo_buy_elite",
     .canBuy = [](const ShopItemData&) { return RoyalOrders().IsOpen() && !RoyalOrders().IsHolder(); },
     .bought = [](const ShopItemData&) { RoyalOrders().SetHolder(); }});
static const PurchaseTable skip(ItemType::BattleOrderSkip,
                                {.source = "event_bo_buy_skip",
                                 .canBuy = [](const ShopItemData&) { return RoyalOrders().IsOpen(); },
                                 .bought = [](const ShopItemData& row) { RoyalOrders().CarryOut(row.id); }});

static const DesignTable<QuestItemData> dailyOrders("EventDataLoader/battleOrderDailyQuestText");
static const DesignTable<QuestItemData> advancedOrders("EventDataLoader/battleOrderAdvanceQuestText");

template<RoyalOrdersData::List List, const DesignTable<QuestItemData>& Table>
static QuestSet::Source Source() {
    return {.rows = [] { return Table.All(); },
            .record = [](int id) -> QuestItem& { return RoyalOrders().QuestRecord(List, id); },
            .section = []() -> Section& { return RoyalOrders(); },
            .isOpen = [] { return RoyalOrders().IsOpen(); }};
}
static QuestSet quests[] = {QuestSet(Source<RoyalOrdersData::DAILY, dailyOrders>()),
                            QuestSet(Source<RoyalOrdersData::ADVANCED, advancedOrders>())};

QuestSet& RoyalOrdersData::Quests(List list) { return quests[list]; }

void RoyalOrdersData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_badges), saved("11", m_orders);
    saved("13", m_taken[FREE]), saved("14", m_taken[PAID]);
    saved("15", m_day), saved("16", m_advanced);
}

void RoyalOrdersData::InitData() {
    LiveEventData::InitData();
    m_badges = m_orders = 0;
    for (auto& taken : m_taken) taken.clear();
    m_day = {}, m_advanced.clear();
}

// ---- Orders

void RoyalOrdersData::Refresh() {
    Follow();
    if (IsOpen()) m_day.Renew(quests[DAILY], GameClock::Instance().GetEndTimeOfDaySeconds());
}

// Badges of the last orders may still be enough for a gift.
void RoyalOrdersData::End() {
    Rewards::AddData(QuestSet::TakeRestOf(*this), true, "event_bo_daily");
    KeepWaiting();
}

// He may have done it himself before the payment came.
void RoyalOrdersData::CarryOut(int order) {
    QuestSet& set = quests[ADVANCED];
    if (HasEnded()) set.Make();
    Quest* quest = set.Find(order);
    if (!quest) return;
    if (quest->IsComplete()) Rewards::AddData(quest->Rewards(), true, "event_bo_advance");
    else quest->SetCount(quest->Target());
    Changed();
}

int RoyalOrdersData::CountWaiting() const {
    if (!IsOpen()) return 0;
    const Places waiting = Waiting();
    const auto has = [&](Row row) { return std::ranges::count(waiting, row, &Place::row) > 0; };
    return quests[DAILY].CountCanReceive() + quests[ADVANCED].CountCanReceive() + has(FREE) + has(PAID);
}

// ---- Gifts

static const DesignTable<SaleBundleItemData> orderGifts("EventDataLoader/battleOrderNormalExchangeText");
static const DesignTable<SaleBundleItemData> eliteGifts("EventDataLoader/battleOrderEliteExchangeText");
static std::shared_ptr<const SaleBundleItemData> RowAt(GiftTrack::Place place) {
    return (place.row == GiftTrack::FREE ? orderGifts : eliteGifts)[place.step];
}

void RoyalOrdersData::AddBadges(int number) {
    m_badges += number;
    Changed();
}

void RoyalOrdersData::SetHolder() {
    ++m_orders;
    Changed();
}

int RoyalOrdersData::Steps() const { return orderGifts.Size(); }

int RoyalOrdersData::Goal(int step) const {
    const auto row = RowAt({FREE, step});
    return row ? row->GetSpentItem().quantity : 0;
}

bool RoyalOrdersData::IsReached(Place place) const {
    const auto row = RowAt(place);
    return row && row->itemBuyType == ItemType::RoyalBadge && m_badges >= row->itemBuyQuantity;
}

bool RoyalOrdersData::IsTaken(Place place) const {
    const auto row = RowAt(place);
    return row && m_taken[place.row].contains(row->id);
}

Gifts RoyalOrdersData::GiftsAt(Place place) const {
    const auto row = RowAt(place);
    return row ? row->GetGifts() : Gifts();
}

void RoyalOrdersData::SetTaken(Place place) {
    ++m_taken[place.row][RowAt(place)->id];
    SaveSoon();
}
