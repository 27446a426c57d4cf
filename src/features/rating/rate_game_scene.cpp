#include "rate_game_scene.h"

#include "base/online/external_links.h"
#include "player/dust_and_ratings.h"
#include "player/profile.h"

REGISTER_COMPONENT(RateGameScene)

void RateGameScene::OnShow() {
    if (Profile<DustAndRatings>().IsRatingDisabled()) Close();
}

void RateGameScene::OnClickBtnNo() {
    Profile<DustAndRatings>().DisableRating();
    Close();
}

void RateGameScene::OnClickBtnYes() {
    ExternalLinks::Open(ExternalLink::STORE);
    OnClickBtnNo();  // after either answer, the question never comes again
}
