#include "root_scene.h"

#include "app/app_events.h"
#include "app/launch.h"
#include "battle/event_manager.h"
#include "event_dispatcher.h"
#include "lock_scene.h"
#include "random_utils.h"
#include "settings/settings.h"
#include "ss_scene_manager.h"
#include "start_step.h"

REGISTER_COMPONENT(RootScene)
REGISTER_COMPONENT(FirstScreen)

void RootScene::OnCreate() {
    const Launch& launch = Launch::Get();
    if (launch.seed) RandomUtils::Seed(*launch.seed);
    if (launch.language.empty()) {
        LockScene::Instance().SetDefaultLanguageFromDevice();
        const int chosen = Settings::Get().GetInt("language_local", int(LockScene::Instance().DefaultLanguage));
        Ui::Get().texts.SetLanguage(WriteText(LanguageType(chosen)));
    }
    AppEvents::pause.Add<&RootScene::OnPause>(this);
    EventManager::OnLanguageChange.Add<&RootScene::OnLanguageChange>(this);
}

void RootScene::OnPause(bool isPaused) { EventDispatcher::Instance().PostEvent(EventID::OnApplicationPause, isPaused); }

// Tables hold names in the language in which they were read.
void RootScene::OnLanguageChange() { StartStep::RunAll(); }

void FirstScreen::OnStart() {
    SSSceneManager::Instance().Screen(name);
    GetNode().Destroy();
}
