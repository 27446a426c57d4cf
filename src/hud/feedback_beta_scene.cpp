#include "feedback_beta_scene.h"

#include "after_battle.h"
#include "base/app_version.h"
#include "base/device_utils.h"

REGISTER_COMPONENT(FeedbackBetaScene)

void FeedbackBetaScene::OnSet(const std::any&) {
    if (versionLabel) versionLabel->WritePlain(AppVersion() + " (" + DeviceUtils::Model() + ")");
}

void FeedbackBetaScene::OnDisable() { AfterBattle::SaveDataEndGame(PopupCallbackType::Continue, nullptr, true); }
