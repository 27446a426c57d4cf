#include "rate_game_scene.h"

#include "player/dust_and_ratings.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(RateGameScene)

void RateGameScene::OnShow() {
    if (Profile<DustAndRatings>().IsRatingDisabled()) Close();
}

void RateGameScene::OnClickBtnNo() {
    Profile<DustAndRatings>().DisableRating();
    Close();
}

void RateGameScene::OnClickBtnYes() {
    OnClickBtnNo();  // after either answer, the question never comes again
    Popups::OpenPage(ExternalLink::STORE);
}
