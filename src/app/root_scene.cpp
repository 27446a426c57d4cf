#include "root_scene.h"

#include "base/build_settings.h"
#include "base/fps.h"
#include "base/launch_options.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/log_display.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "base/start_step.h"
#include "battle/battle_setup.h"
#include "design/texts/phrases.h"
#include "player/money.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RootScene)
REGISTER_COMPONENT(FirstScreen)

void RootScene::OnCreate() {
    const LaunchOptions& launch = LaunchOptions::Get();
    const LocalStorage& stored = LocalStorage::Get();
    BuildSettings& build = BuildSettings::Instance();
    if (const int64_t day = stored.GetLong("time_in_day_seconds"); day > 0) build.timeOfDaySeconds = day;
    build.showLog |= stored.GetInt("unlock_log_init") > 0;
    Log::isInfoEnabled = build.isTest || build.showLog;
    if (launch.seed) Random::Seed(*launch.seed);
    if (launch.language.empty()) {
        build.SetDefaultLanguageFromDevice();
        const int chosen = stored.GetInt("language_local", int(build.defaultLanguage));
        Ui::Get().texts.SetLanguage(WriteText(LanguageType(chosen)));
    }
    PlayerSettings::LanguageChanged.Add<&RootScene::OnLanguageChange>(this);
    Money::VipChanged.Add<&RootScene::OnVipLevelChange>(this);
}

void RootScene::OnStart() {
    if (const Node* touches = World::Get().templates.Get("TouchEffect")) Instantiate(*touches, nullptr);
    if (BuildSettings::Instance().showFps) FPS::Show(true);
    if (BuildSettings::Instance().showLog) LogDisplay::Show(true);
}

// Waits until the purchase has closed its own popups, which would close this message, too. If a late payment arrives
// during a battle, waits for the end of the battle.
Routine RootScene::AnnouncingVipLevel() {
    co_await NextFrame();
    co_await Until([] {
        ScreenStack& screens = ScreenStack::Instance();
        return !screens.IsBusy() && !screens.IsScreenOpen(ReceivedGifts::scene) &&
               screens.MainScreenName() != BattleSetup::scene;
    });
    SoundManager::PlayUISound(UiSound::PURCHASE);
    ScreenStack::Instance().PopUp(Message{Phrases::GetText("mainmenu/new_vip_details", {Profile<Money>().VipLevel()}),
                                          Phrases::GetText("mainmenu/new_vip_title")});
}

// Shows no message before the first tutorial is over.
void RootScene::OnVipLevelChange() {
    if (Profile<Money>().IsVip() && Profile<TutorialData>().HasCompletedFirstTutorial()) Start(AnnouncingVipLevel());
}

// Tables contain translated names, so they must be read again.
void RootScene::OnLanguageChange() { StartStep::RunAll(); }

void FirstScreen::OnStart() {
    ScreenStack::Instance().OpenMain(name);
    GetNode().Destroy();
}
