#include "conditional_offers_scene.h"

#include "auto_offer_limiter.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "offer_card_ui.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/cells.h"
#include "screens/centre_row.h"
#include "screens/screen_stack.h"
#include "triggered_offers.h"

REGISTER_COMPONENT(ConditionalOffersScene)

static int64_t SecondsLeft() { return Profile<TriggeredOffers>().conditionalOffers.SecondsLeft(); }
static const OfferButtonUI::TimeSource remainingTime("FlashSaleConditionScene", SecondsLeft);
static const HubHooks::Button conditionalOffersButton(15, HubHooks::RIGHT, "WorldMap/DeedOffers",
                                                      [] { return SecondsLeft() > 0; });
static const HubHooks::DailyPopup dailyPopup(12, "FlashSaleConditionScene", [] {
    constexpr int kRequiredMap = 5;
    const bool isSeen = Profile<TriggeredOffers>().conditionalOffers.unseenCondition == OfferCondition();
    if (isSeen || SecondsLeft() == 0 || !Profile<Progress>().HasWonMap(kRequiredMap - 1) ||
        !AutoOfferLimiter::TryTakeTurn())
        return false;
    ScreenStack::Instance().PopUp("FlashSaleConditionScene");
    return true;
});

std::string ConditionalOffersScene::ExpiredMessage() const { return m_expiry.ExpiredMessage(SecondsLeft() > 0); }

void ConditionalOffersScene::OnShow() {
    TriggeredOffers& data = Profile<TriggeredOffers>();
    const OfferCondition condition = std::exchange(data.conditionalOffers.unseenCondition, {});
    if (condition != OfferCondition()) data.SaveSoon();
    const auto rows = data.conditionalOffers.OpenPacks();
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i]->condition == condition) view->ScrollToChild(int(i), 0.25f);
}

void ConditionalOffersScene::Refresh() {
    const ConditionalOffers& offers = Profile<TriggeredOffers>().conditionalOffers;
    const auto rows = offers.OpenPacks();
    const auto cards = GetCells<OfferCardUI>(*packs, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const auto& row = rows[i];
        cards[i]->Show({.row = row,
                        .title = "event/flash_sale_condition_" + row->bundleName,
                        .picture = pictures.at(size_t(row->condition) - 1),
                        .profit = row->profit,
                        .secondsLeft = offers.SecondsLeft(row->condition),
                        .canTake = true,
                        .onTaken = {}});
    }
    CentreRow(*view, *packs);
}
