#include "one_time_offer_scene.h"

#include "auto_offer_limiter.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "offer_card_ui.h"
#include "player/profile.h"
#include "screens/cells.h"
#include "screens/screen_stack.h"
#include "triggered_offers.h"

REGISTER_COMPONENT(OneTimeOfferScene)

static bool IsOpen() { return Profile<TriggeredOffers>().oneTimeOffers.SecondsLeft() > 0; }
static const OfferButtonUI::TimeSource remainingTime("OneTimeOfferScene", [] {
    return Profile<TriggeredOffers>().oneTimeOffers.SecondsLeft();
});
static const HubHooks::Button oneTimeOfferButton(20, HubHooks::RIGHT, "WorldMap/OneTimeOffer", IsOpen);
static const HubHooks::DailyPopup dailyPopup(100, "OneTimeOfferScene", [] {
    if (!Profile<TriggeredOffers>().oneTimeOffers.hasUnseen || !IsOpen() || !AutoOfferLimiter::TryTakeTurn())
        return false;
    ScreenStack::Instance().PopUp(OneTimeOfferParams{});
    return true;
});

void OneTimeOfferScene::OnOpenWith(const OneTimeOfferParams&) {
    Refresh();
    SwitchMap(-1);
}

void OneTimeOfferScene::OnShow() {
    TriggeredOffers& data = Profile<TriggeredOffers>();
    if (std::exchange(data.oneTimeOffers.hasUnseen, false)) data.SaveSoon();
}

std::string OneTimeOfferScene::ExpiredMessage() const { return m_expiry.ExpiredMessage(IsOpen()); }

// Stays on the current map unless its offer has ended.
void OneTimeOfferScene::Refresh() {
    const OneTimeOffers& offers = Profile<TriggeredOffers>().oneTimeOffers;
    const int shown = m_maps.empty() ? -1 : m_maps[m_index];
    m_maps = offers.OpenMaps();
    std::erase_if(m_maps, [&](int map) { return offers.SecondsLeft(map) <= 0; });
    const auto place = std::ranges::find(m_maps, shown);
    m_index = place == m_maps.end() ? 0 : size_t(place - m_maps.begin());
    previous->SetActive(m_maps.size() > 1);
    next->SetActive(m_maps.size() > 1);
    Show();
}

void OneTimeOfferScene::SwitchMap(int direction) {
    if (m_maps.empty()) return;
    m_index = (m_index + m_maps.size() + size_t(direction)) % m_maps.size();
    Show();
}

void OneTimeOfferScene::Show() {
    if (m_maps.empty()) return;
    const int map = m_maps[m_index];
    const OneTimeOffers& offers = Profile<TriggeredOffers>().oneTimeOffers;
    mapText->SetText(Phrases::GetText("event/passed_map", {map}));
    clock->StartCountdown(offers.SecondsLeft(map));
    const auto rows = OneTimeOffers::PacksOf(map);
    const auto cards = GetCells<OfferCardUI>(*packs, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const auto& row = rows[i];
        cards[i]->Show({.row = row,
                        .title = titles[std::min(i, titles.size() - 1)],
                        .picture = pictures[std::min(i, pictures.size() - 1)],
                        .profit = row->profit,
                        .canTake = offers.CanTake(*row),
                        .isAvailable = [row] { return Profile<TriggeredOffers>().oneTimeOffers.CanTake(*row); },
                        .onTaken =
                            [row] {
                                TriggeredOffers& data = Profile<TriggeredOffers>();
                                data.oneTimeOffers.MarkTaken(*row);
                                data.SaveSoon();
                            }});
    }
}
