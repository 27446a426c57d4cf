#include "royal_orders_data.h"

#include "base/game_clock.h"
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/row_count_check.h"
#include "features/events/live_event.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/grant_handler.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/shop/purchase_handler.h"
#include "screens/item_icon.h"

REGISTER_SECTION(RoyalOrdersData, .cloud = "ro", .load = 262)

static RoyalOrdersData& RoyalOrders() { return Profile<RoyalOrdersData>(); }

static const LiveEvent event({.type = RoyalOrdersData::TYPE,
                              .scene = "BattleOrderEventScene",
                              .data = []() -> LiveEventData& { return RoyalOrders(); },
                              .countUnclaimed = [] { return RoyalOrders().CountUnclaimed(); },
                              .refresh = [] { RoyalOrders().Refresh(); }});

static const ItemIcon royalBadgeIcon(ItemType::RoyalBadge, "Icons/items/royal_badge");
static const GrantHandler royalBadges(ItemType::RoyalBadge, [](const Grant& grant) {
    RoyalOrders().AddRoyalBadges(grant.item.quantity);
    grant.Log();
});
static const UnclaimedGifts::UnannouncedItem withoutPopup(ItemType::RoyalBadge);
static const PurchaseHandler elite(
    ItemType::BattleOrderBundle,
    {.source = "event_bo_buy_elite",
     .canBuy = [](const ShopItemData&) { return RoyalOrders().IsOpen() && !RoyalOrders().HasPass(); },
     .onBought = [](const ShopItemData&) { RoyalOrders().GrantPass(); }});
static const PurchaseHandler skip(ItemType::BattleOrderSkip,
                                  {.source = "event_bo_buy_skip",
                                   .canBuy = [](const ShopItemData&) { return RoyalOrders().IsOpen(); },
                                   .onBought = [](const ShopItemData& row) { RoyalOrders().CompleteOrder(row.id); }});

static const DesignTable<QuestItemData> dailyOrders("EventDataLoader/battleOrderDailyQuestText");
static const DesignTable<QuestItemData> advancedOrders("EventDataLoader/battleOrderAdvanceQuestText");

template<RoyalOrdersData::List List, const DesignTable<QuestItemData>& Table>
static QuestSet::Source Source() {
    return {.rows = [] { return Table.All(); },
            .progress = [](int id) -> QuestProgress& { return RoyalOrders().ProgressOf(List, id); },
            .section = []() -> Section& { return RoyalOrders(); },
            .isOpen = [] { return RoyalOrders().IsRunning(); }};
}
static QuestSet quests[] = {QuestSet(Source<RoyalOrdersData::DAILY, dailyOrders>()),
                            QuestSet(Source<RoyalOrdersData::ADVANCED, advancedOrders>())};

QuestSet& RoyalOrdersData::Quests(List list) { return quests[list]; }

void RoyalOrdersData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_royalBadges), saved("11", m_eliteOrders);
    saved("13", m_taken[FREE]), saved("14", m_taken[PAID]);
    saved("15", m_dailyOrders), saved("16", m_advancedOrders);
}

// ---- Orders

void RoyalOrdersData::Refresh() {
    UpdateRun();
    if (IsOpen()) m_dailyOrders.Renew(quests[DAILY], GameClock::Instance().EndOfGameDay());
}

// Badges of the last orders may still unlock a gift.
void RoyalOrdersData::SettleRun() {
    Rewards::Give(QuestSet::TakeUnclaimedOf(*this), true, "event_bo_daily");
    StoreUnclaimed();
}

// The player may have completed the order before the payment arrived. Then the payment brings the reward once more.
void RoyalOrdersData::CompleteOrder(int order) {
    QuestSet& set = quests[ADVANCED];
    if (set.Quests().empty()) set.CreateQuests();  // the event is over, or seems to be by the device's date
    Quest* quest = set.Find(order);
    if (!quest) return;
    if (quest->IsComplete()) Rewards::Give(quest->Rewards(), true, "event_bo_advance");
    else quest->SetCount(quest->RequiredCount());
    SaveChange();
}

int RoyalOrdersData::CountUnclaimed() const {
    if (!IsOpen()) return 0;
    const Slots unclaimed = UnclaimedSlots();
    const auto has = [&](Row row) { return std::ranges::count(unclaimed, row, &Slot::row) > 0; };
    return quests[DAILY].CountUnclaimed() + quests[ADVANCED].CountUnclaimed() + has(FREE) + has(PAID);
}

// ---- Gifts

static const DesignTable<SaleBundleItemData> orderGifts("EventDataLoader/battleOrderNormalExchangeText");
static const DesignTable<SaleBundleItemData> eliteGifts("EventDataLoader/battleOrderEliteExchangeText");
static const RowCountCheck track(orderGifts, {eliteGifts});
static std::shared_ptr<const SaleBundleItemData> RowAt(GiftTrack::Slot slot) {
    return (slot.row == GiftTrack::FREE ? orderGifts : eliteGifts)[slot.step];
}

void RoyalOrdersData::AddRoyalBadges(int number) {
    m_royalBadges += number;
    SaveChange();
}

void RoyalOrdersData::GrantPass() {
    ++m_eliteOrders;
    SaveChange();
}

int RoyalOrdersData::StepCount() const { return orderGifts.Size(); }

int RoyalOrdersData::Goal(int step) const {
    const auto row = RowAt({FREE, step});
    return row ? row->GetCurrencyPrice().quantity : 0;
}

bool RoyalOrdersData::IsReached(Slot slot) const {
    const auto row = RowAt(slot);
    return row && row->currency == ItemType::RoyalBadge && m_royalBadges >= row->currencyPrice;
}

bool RoyalOrdersData::IsTaken(Slot slot) const {
    const auto row = RowAt(slot);
    return row && m_taken[slot.row].contains(row->id);
}

Gifts RoyalOrdersData::GiftsAt(Slot slot) const {
    const auto row = RowAt(slot);
    return row ? row->GetGifts() : Gifts();
}

void RoyalOrdersData::SetTaken(Slot slot) {
    ++m_taken[slot.row][RowAt(slot)->id];
    SaveSoon();
}

GiftTrack::Source RoyalOrdersData::SourceOf(Slot slot) const {
    return {slot.row == FREE ? "event_bo_reward_free" : "event_bo_reward_elite", std::to_string(RowAt(slot)->id)};
}
