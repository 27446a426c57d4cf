#include "rating_panel_ui.h"

#include "base/online/external_links.h"
#include "player/event_data.h"
#include "player/profile.h"

REGISTER_COMPONENT(RatingPanelUI)

void RatingPanelUI::OnCreate() { GetNode().SetActive(RatingMoments::TryAsk(moment)); }

void RatingPanelUI::No() {
    Profile<EventData>().PostponeRating();
    Later();
}
void RatingPanelUI::Yes() {
    Profile<EventData>().CountRating();
    ExternalLinks::Open(ExternalLink::STORE);
    Later();
}
