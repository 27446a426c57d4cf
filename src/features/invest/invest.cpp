#include "invest.h"

#include "base/content_check.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/vip_service.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/grant_handler.h"
#include "player/rewards.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/shop_data.h"
#include "screens/item_icon.h"
#include "screens/popups.h"

#include <cmath>

struct InvestData : ShopRecord {
    int daysLeft = 0;
    void DescribeSaved(SavedFields& saved) override { saved("4", daysLeft); }
};

static const ItemIcon icon(ItemType::Invest, "Icons/gift");
static const GrantHandler grantHandler(ItemType::Invest, [](const Grant& grant) {
    InvestData& data = Profile<InvestData>();
    data.daysLeft += grant.item.quantity;
    Profile<DailyState>().SetCanReceiveInvest(true);
    grant.Log(1);
    grant.Save(data);
    grant.Save(Profile<DailyState>());
});
// Adds tournament battles to the pack: the number that the player's VIP level gives for free each day.
static Gifts WithFreeBattles(const ShopItemData& row) {
    Gifts gifts = row.GetGifts();
    const int battles = int(std::lround(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay)));
    if (battles > 0) AddGift(gifts, 0, battles, ItemType::TournamentEnergy);
    return gifts;
}
static const PurchaseHandler pack(ItemType::Invest, {.source = "shop_invest",
                                                     .button = "buy_invest",
                                                     .gifts = WithFreeBattles,
                                                     .canBuy = [](const ShopItemData&) { return Invest::CanBuy(); }});
static const HubHooks::Badge badge(BadgeType::Invest, [] { return int(Invest::CanClaim()); });

static const DesignTable investOffers("InvestBundleDataLoader/investBundle", EachLine<ShopItemData>());
static const DesignTable investDays("InvestBundleDataLoader/invest", GroupsBy<DailyGiftData>("item_id"));

// The player pays for a number of days, each with a gift.
static const ContentCheck paidDays("days of the investment", [](ContentCheck::Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    const int days = int(investDays.RowsIn(tables).size());
    for (const auto& offer : investOffers.RowsIn(tables))
        if (days > 0 && offer->quantity != days)
            faults.Add("content/tables/" + investDays.file + ".csv:1", "expected " + std::to_string(offer->quantity) +
                                                                           " days as in " + investOffers.file +
                                                                           ".csv, found " + std::to_string(days));
});

std::shared_ptr<const ShopItemData> Invest::Offer() { return investOffers[0]; }

std::vector<BaseItem> Invest::DailyGifts() {
    std::vector<BaseItem> presents;
    for (const auto& day : investDays) presents.emplace_back(*day);
    return presents;
}

int Invest::DaysLeft() { return Profile<InvestData>().daysLeft; }

// The player may have paid for two packs. The second pack begins when the first is over.
int Invest::DaysTaken() {
    const int days = int(DailyGifts().size()), left = DaysLeft();
    return days > 0 && left > 0 ? (days - left % days) % days : 0;
}

bool Invest::CanBuy() { return DaysLeft() < 1; }
bool Invest::CanClaim() { return DaysLeft() > 0 && Profile<DailyState>().CanReceiveInvest(); }

void Invest::Claim() {
    const auto presents = DailyGifts();
    if (!CanClaim() || presents.empty()) return;
    const BaseItem present = presents[size_t(DaysTaken())];
    --Profile<InvestData>().daysLeft;
    Profile<DailyState>().SetCanReceiveInvest(false);
    Profile<InvestData>().SaveSoon();
    Profile<DailyState>().SaveSoon();
    Rewards::Give(present, true, "shop_invest");
    Popups::ShowGifts(present);
}
