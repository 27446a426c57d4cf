#include "rating_panel_ui.h"

#include "base/online/outside_links.h"
#include "player/event_data.h"
#include "player/profile.h"

REGISTER_COMPONENT(RatingPanelUI)

void RatingPanelUI::OnCreate() { GetNode().SetActive(RatingMoments::Use(moment)); }

void RatingPanelUI::No() {
    Profile<EventData>().PutOffRating();
    Later();
}
void RatingPanelUI::Yes() {
    Profile<EventData>().CountRating();
    OutsideLinks::Open(OutsideLink::STORE);
    Later();
}
