#include "feedback_beta_scene.h"

#include "after_battle.h"
#include "base/app_version.h"
#include "base/build_settings.h"
#include "base/online/identity.h"
#include "design/texts/phrases.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(FeedbackBetaScene)

static const AfterBattle::Interlude feedback(90, [](const BattleResult&, const std::function<void()>& then) {
    if (!BuildSettings::Instance().isTest) return false;
    ScreenStack::Instance().PopUp("FeedbackBetaScene", then);
    return true;
});

void FeedbackBetaScene::OnOpen() {
    const char* edition = BuildSettings::Instance().isBuy ? "label/premium_version" : "label/free_version";
    versionLabel->ShowKey("label/version_details", {AppVersion(), "valdric", Phrases::GetText(edition)});
    userIdLabel->ShowKey("label/player_details", {Identity::PublicNumber(), Phrases::GetText("label/guest")});
}
