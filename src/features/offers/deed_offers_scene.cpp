#include "deed_offers_scene.h"

#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "offer_card_ui.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/cells.h"
#include "screens/middle_of_row.h"
#include "screens/screen_stack.h"
#include "triggered_offers.h"
#include "unasked_offers.h"

REGISTER_COMPONENT(DeedOffersScene)

static int64_t SecondsLeft() { return Profile<TriggeredOffers>().deeds.SecondsLeft(); }
static const OfferButtonUI::Clock left("FlashSaleConditionScene", SecondsLeft);
static const HubHooks::Button deedOffersButton(15, HubHooks::RIGHT, "WorldMap/DeedOffers",
                                               [] { return SecondsLeft() > 0; });
static const HubHooks::Invitation opening(12, "FlashSaleConditionScene", [] {
    if (!DeedOffers::newest || SecondsLeft() == 0 || !Profile<Progress>().HasWonMap(4) || !UnaskedOffers::TakeTurn())
        return false;
    ScreenStack::Instance().PopUp("FlashSaleConditionScene");
    return true;
});

std::string DeedOffersScene::Ended() const { return m_end.Word(SecondsLeft() > 0); }

void DeedOffersScene::OnShow() {
    const auto deed = std::exchange(DeedOffers::newest, std::nullopt);
    const auto rows = Profile<TriggeredOffers>().deeds.OpenPacks();
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i]->triggerBundleType == deed) view->ScrollToChild(int(i), 0.25f);
}

void DeedOffersScene::Refresh() {
    const DeedOffers& offers = Profile<TriggeredOffers>().deeds;
    const auto rows = offers.OpenPacks();
    const auto cards = Cells<OfferCardUI>(*packs, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const auto& row = rows[i];
        cards[i]->Show({.row = row,
                        .title = "event/flash_sale_condition_" + row->nameBundle,
                        .picture = pictures.at(size_t(row->triggerBundleType) - 1),
                        .profit = row->profit,
                        .secondsLeft = offers.SecondsLeft(row->triggerBundleType),
                        .canTake = true,
                        .taken = {}});
    }
    StandInTheMiddle(*view, *packs);
}
