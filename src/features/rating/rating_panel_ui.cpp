#include "rating_panel_ui.h"

#include "player/dust_and_ratings.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(RatingPanelUI)

void RatingPanelUI::OnCreate() { GetNode().SetActive(RatingMoments::TryAsk(moment)); }

void RatingPanelUI::No() {
    Profile<DustAndRatings>().PostponeRating();
    Later();
}
void RatingPanelUI::Yes() {
    Profile<DustAndRatings>().CountRating();
    Popups::OpenPage(ExternalLink::STORE);
    Later();
}
