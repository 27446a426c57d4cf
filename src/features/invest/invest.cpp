#include "invest.h"

#include "design/design_table.h"
#include "design/goods/vip_service.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily.h"
#include "player/grant_table.h"
#include "player/rewards.h"
#include "player/shop/purchase_table.h"
#include "player/shop/shop_data.h"
#include "screens/item_icon.h"
#include "screens/popups.h"

#include <cmath>

struct InvestData : ShopRecord {
    int daysLeft = 0;
    void DescribeSaved(SavedFields& saved) override { saved("4", daysLeft); }
};

static const ItemIcon icon(ItemType::Invest, "Icons/gift");
static const GrantTable given(ItemType::Invest, [](const Grant& grant) {
    InvestData& data = Profile<InvestData>();
    data.daysLeft += grant.item.quantity;
    Profile<Daily>().SetCanReceiveInvest(true);
    grant.Log(1), grant.Save(data), grant.Save(Profile<Daily>());
});
// A VIP has his free battles of the day once more.
static Gifts WithFreeBattles(const ShopItemData& row) {
    Gifts gifts = row.GetGifts();
    const int battles = int(std::lround(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay)));
    if (battles > 0) AddGift(gifts, 0, battles, ItemType::TournamentEnergy);
    return gifts;
}
static const PurchaseTable pack(ItemType::Invest, {.source = "shop_invest",
                                                   .button = "buy_invest",
                                                   .gifts = WithFreeBattles,
                                                   .canBuy = [](const ShopItemData&) { return Invest::CanBuy(); }});
static const HubHooks::Badge badge(BadgeType::Invest, [] { return int(Invest::CanReceive()); });

static const DesignTable investOffers("InvestBundleDataLoader/investBundle", Each<ShopItemData>());
static const DesignTable investDays("InvestBundleDataLoader/invest", Groups<InvestItemData>("item_id"));

std::shared_ptr<const ShopItemData> Invest::Offer() { return investOffers[0]; }

std::vector<BaseItem> Invest::Presents() {
    std::vector<BaseItem> presents;
    for (const auto& day : investDays) presents.emplace_back(*day);
    return presents;
}

int Invest::DaysLeft() { return Profile<InvestData>().daysLeft; }

// A second pack that is paid for late begins when the first one is over.
int Invest::TakenDays() {
    const int days = int(Presents().size()), left = DaysLeft();
    return days > 0 && left > 0 ? (days - left % days) % days : 0;
}

bool Invest::CanBuy() { return DaysLeft() < 1; }
bool Invest::CanReceive() { return DaysLeft() > 0 && Profile<Daily>().IsCanReceiveInvest(); }

void Invest::Receive() {
    const auto presents = Presents();
    if (!CanReceive() || presents.empty()) return;
    const BaseItem present = presents[size_t(TakenDays())];
    --Profile<InvestData>().daysLeft;
    Profile<Daily>().SetCanReceiveInvest(false);
    Profile<InvestData>().SaveSoon(), Profile<Daily>().SaveSoon();
    Rewards::AddData(present, true, "shop_invest");
    Popups::ShowGifts(present);
}
