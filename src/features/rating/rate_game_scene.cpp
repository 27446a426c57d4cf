#include "rate_game_scene.h"

#include "base/online/external_links.h"
#include "player/event_data.h"
#include "player/profile.h"

REGISTER_COMPONENT(RateGameScene)

void RateGameScene::OnShow() {
    if (Profile<EventData>().IsRatingDisabled()) Close();
}

void RateGameScene::OnClickBtnNo() {
    Profile<EventData>().DisableRating();
    Close();
}

void RateGameScene::OnClickBtnYes() {
    ExternalLinks::Open(ExternalLink::STORE);
    OnClickBtnNo();
}
