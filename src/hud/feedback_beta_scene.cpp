#include "feedback_beta_scene.h"

#include "after_battle.h"
#include "base/app_version.h"
#include "base/device.h"

REGISTER_COMPONENT(FeedbackBetaScene)

void FeedbackBetaScene::OnOpen() {
    if (versionLabel) versionLabel->WritePlain(AppVersion() + " (" + Device::Model() + ")");
}

void FeedbackBetaScene::OnDisable() { AfterBattle::GoOn(PopupCallbackType::Continue); }
