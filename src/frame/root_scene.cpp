#include "root_scene.h"

#include "app/app_events.h"
#include "app/launch.h"
#include "battle/event_manager.h"
#include "event_dispatcher.h"
#include "fps.h"
#include "lock_scene.h"
#include "log.h"
#include "profile/base_user.h"
#include "profile/money.h"
#include "profile/tutorial_data.h"
#include "random_utils.h"
#include "settings/settings.h"
#include "ss_scene_manager.h"
#include "start_step.h"
#include "ui_common/localize_utils.h"
#include "ui_common/pop_up_utils.h"

#include <SDL.h>

REGISTER_COMPONENT(RootScene)
REGISTER_COMPONENT(FirstScreen)

void RootScene::OnCreate() {
    const Launch& launch = Launch::Get();
    const Settings& stored = Settings::Get();
    LockScene& build = LockScene::Instance();
    if (const int64_t day = stored.GetLong("time_in_day_seconds"); day > 0) build.timeOfDaySeconds = day;
    build.ShowLog |= stored.GetInt("unlock_log_init") > 0;
    Log::IsTest = build.IsTest || build.ShowLog;
    if (launch.seed) RandomUtils::Seed(*launch.seed);
    if (launch.language.empty()) {
        build.SetDefaultLanguageFromDevice();
        const int chosen = stored.GetInt("language_local", int(build.DefaultLanguage));
        Ui::Get().texts.SetLanguage(WriteText(LanguageType(chosen)));
    }
    AppEvents::pause.Add<&RootScene::OnPause>(this);
    EventManager::OnLanguageChange.Add<&RootScene::OnLanguageChange>(this);
    EventManager::OnNewVipChange.Add<&RootScene::OnNewVipChange>(this);
}

void RootScene::OnStart() {
    SDL_DisableScreenSaver();
    if (const Node* touches = World::Get().templates.Get("TouchEffect")) Instantiate(*touches, nullptr);
    if (LockScene::Instance().ShowFPS) FPS::Show(true);
}

// Not in the middle of the first battle.
void RootScene::OnNewVipChange() {
    if (Profile<TutorialData>().IsCompletFirstTutorial())
        PopUpUtils::ShowNotifyRequirePopup(
            LocalizeUtils::GetText("mainmenu/new_vip_title"),
            LocalizeUtils::GetText("mainmenu/new_vip_details", {Profile<Money>().VipCurrent()}));
}

void RootScene::OnPause(bool isPaused) { EventDispatcher::Instance().PostEvent(EventID::OnApplicationPause, isPaused); }

// Tables hold names in the language in which they were read.
void RootScene::OnLanguageChange() { StartStep::RunAll(); }

void FirstScreen::OnStart() {
    SSSceneManager::Instance().Screen(name);
    GetNode().Destroy();
}
