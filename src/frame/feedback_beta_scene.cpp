#include "feedback_beta_scene.h"

#include "app_version.h"
#include "battle/after_battle.h"
#include "device_utils.h"

REGISTER_COMPONENT(FeedbackBetaScene)

void FeedbackBetaScene::OnSet(const std::any&) {
    if (versionLabel) versionLabel->WritePlain(AppVersion() + " (" + DeviceUtils::Model() + ")");
}

void FeedbackBetaScene::OnDisable() { AfterBattle::SaveDataEndGame(PopupCallbackType::Continue, nullptr, true); }
