#include "rate_game_scene.h"

#include "base/online/outside_links.h"
#include "player/event_data.h"
#include "player/profile.h"

REGISTER_COMPONENT(RateGameScene)

void RateGameScene::OnShow() {
    if (Profile<EventData>().IsShowRatingDisabled()) Close();
}

void RateGameScene::OnClickBtnNo() {
    Profile<EventData>().SetDisableShowRating();
    Close();
}

void RateGameScene::OnClickBtnYes() {
    OutsideLinks::Open(OutsideLink::STORE);
    OnClickBtnNo();
}
