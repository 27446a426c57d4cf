#include "black_market_scene.h"

#include "base/payment_service.h"
#include "black_market_data.h"
#include "design/texts/phrases.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/offers/offer_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/rewards/reward_texts.h"
#include "screens/screen_stack.h"
#include "ui/grid.h"

REGISTER_COMPONENT(BlackMarketScene)

static BlackMarketData& Market() { return Profile<BlackMarketData>(); }

static const PurchaseHandler packs(ItemType::BlackMarket,
                                   {.source = "black_market_reward",
                                    .button = "buy_sale_bundle",
                                    .canBuy =
                                        [](const ShopItemData& row) {
                                            const auto* pack = dynamic_cast<const BlackMarketItemData*>(&row);
                                            return pack && Market().CanBuy(*pack);
                                        },
                                    .onBought = [](const ShopItemData& row) { Market().CountSold(row.id); }});

static const HubHooks::PeriodicRefresh runUpdate(100, [] { Market().UpdateRun(); });
static const OfferButtonUI::TimeSource remainingTime("BlackMarketScene", [] { return Market().SecondsLeft(); });
static const HubHooks::Button nightMarketButton(60, HubHooks::RIGHT, "WorldMap/NightMarket",
                                                [] { return Market().IsOpen(); });

static constexpr int kRequiredMap = 15;  // as for the button in content/screens/night_market.xml
static const HubHooks::DailyPopup dailyPopup(158, "BlackMarketScene", [] {
    if (!Market().IsOpen() || !Profile<Progress>().HasWonMap(kRequiredMap - 1) || Market().WasShown() ||
        !AutoOfferLimiter::TryTakeTurn())
        return false;
    Market().MarkShown();
    ScreenStack::Instance().AddScreen("BlackMarketScene");
    return true;
});

LiveEventData& BlackMarketScene::Data() const { return Market(); }

void BlackMarketScene::OnCreate() { restockCost->SetPlainText(std::to_string(restockPrice)); }

void BlackMarketScene::OnEnable() {
    LiveEventScene::OnEnable();
    Start(CyclingChests());
}

void BlackMarketScene::Show() {
    Market().Update();
    const int64_t restock = Market().SecondsToRestock();
    if (Market().IsOpenAfter(restock)) untilRestock->StartCountdown(restock, "event/bm_refresh_in", "");
    else untilRestock->StartCountdown(Market().SecondsLeft(), "event/time_left", "");
    restockButton->interactable = Market().HasOtherPacks();
    ShowStalls();
    ShowShelf();
    ShowChests();
}

// Returns the chances of the first random gift, or "" if no gift is random.
static std::string Chances(const Gifts& gifts) {
    for (const auto& gift : gifts)
        if (const auto draw = FindChances(*gift)) return "\n" + RewardTexts::Chances(*draw);
    return "";
}

static std::string Recommendation(const BlackMarketItemData& row) {
    if (row.recommendation.empty() || row.IsFree()) return "";
    return Phrases::GetText("event/bm_recommentdation", {row.recommendation}) + "\n";
}

static SaleCardUI::Pack PackOf(const std::shared_ptr<const BlackMarketItemData>& row, const std::string& picture) {
    const Gifts gifts = row->GetGifts();
    const std::string stall = std::to_string(row->tabIndex);
    return {.row = row,
            .title = Phrases::GetText("event/bm_tab_" + stall),
            .picture = picture,
            .details = Phrases::GetText("event/bm_info_" + stall) + "\n" + Recommendation(*row) +
                       Phrases::GetDescription(gifts) + Chances(gifts)};
}

void BlackMarketScene::ShowStalls() {
    for (int i = 0; i < int(stalls.size()); ++i) {
        const auto packs = Market().PacksOnStall(i < BlackMarketData::kShelf ? i : i + 1);
        const bool isShown = !packs.empty() && (PaymentService::current || !packs[0]->IsSoldForMoney());
        stalls[size_t(i)]->GetNode().SetActive(isShown);
        if (isShown) stalls[size_t(i)]->Show(PackOf(packs[0], pictures.at(size_t(i))));
    }
}

void BlackMarketScene::ShowShelf() {
    const auto packs = Market().PacksOnStall(BlackMarketData::kShelf);
    shelf->SetActive(!packs.empty());
    if (!PaymentService::current)  // the other stalls are hidden, so the shelf gets the full width
        shelf->Get<Rect>()->size.x =
            shelf->GetInParents<ScrollView>()->ViewSize().x - shelf->Parent()->Get<Grid>()->padding.Size().x;
    const auto cards = GetCells<SaleCardUI>(*shelfItems, *shelfItem, packs.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        SaleCardUI::Pack pack = PackOf(packs[i], "");
        pack.title = Phrases::GetItemName(*packs[i]->GetGifts().at(0));
        cards[i]->Show(pack);
    }
}

void BlackMarketScene::ShowChests() {
    const auto packs = BlackMarketData::Chests();
    chestView->GetNode().SetActive(PaymentService::current && !packs.empty());
    const auto cards = GetCells<SaleCardUI>(*chestView->content, *chest, packs.size());
    for (size_t i = 0; i < cards.size(); ++i)
        cards[i]->Show(PackOf(packs[i], chestPictures.at(i % chestPictures.size())));
}

Routine BlackMarketScene::CyclingChests() {
    constexpr float kSeconds = 30;
    while (true) {
        co_await RealSeconds(kSeconds);
        // not while the player reads or buys in a popup, or touches the screen
        if (ScreenStack::Instance().Front() != this || Ui::Get().input.FirstTouch()) continue;
        const int next = (chestView->CurrentPage() + 1) % std::max(chestView->PageCount(), 1);
        chestView->ScrollTo({0, float(next) * chestView->pageSize}, 0.4f);
    }
}

void BlackMarketScene::Restock() {
    const BaseItem price(0, restockPrice, int(ItemType::Gem));
    if (!Market().IsOpen() || !Profile<Money>().Pay(price, "black_market_reward")) return;
    Market().Restock();
    Show();
}

// Each stall explains itself, but the shelf has no room for a name.
void BlackMarketScene::Explain() {
    const std::string shelfName = Phrases::GetText("event/bm_tab_1"), aboutShelf = Phrases::GetText("event/bm_info_1");
    Popups::ShowMessage(Phrases::GetText("event/bm_info") + "\n\n" + shelfName + "\n" + aboutShelf);
}
