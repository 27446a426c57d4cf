#include "rating_panel_ui.h"

#include "base/online/external_links.h"
#include "player/dust_and_ratings.h"
#include "player/profile.h"

REGISTER_COMPONENT(RatingPanelUI)

void RatingPanelUI::OnCreate() { GetNode().SetActive(RatingMoments::TryAsk(moment)); }

void RatingPanelUI::No() {
    Profile<DustAndRatings>().PostponeRating();
    Later();
}
void RatingPanelUI::Yes() {
    Profile<DustAndRatings>().CountRating();
    ExternalLinks::Open(ExternalLink::STORE);
    Later();
}
