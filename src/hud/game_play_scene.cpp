#include "game_play_scene.h"

#include "base/app_events.h"
#include "base/build_settings.h"
#include "battle/battle.h"
#include "battle/rules/game_controller.h"
#include "battle_hud.h"
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

#include <SDL.h>

REGISTER_COMPONENT(GamePlayScene)

void GamePlayScene::OnCreate() {
    Instance = this;
    canProcessBackKey = true;
    AppEvents::focus.Add<&GamePlayScene::HandleFocus>(this);
    AppEvents::pause.Add<&GamePlayScene::HandlePause>(this);
}

void GamePlayScene::OnUpdate() {
    if (!Battle::Current().isLoaded) return;
    Get<GameController>()->SetPaused(ScreenStack::Instance().HasPopup());
    if (!BuildSettings::Instance().isTest) return;
    const uint8_t* keys = SDL_GetKeyboardState(nullptr);
    int pressed = 0;
    for (int key : {SDL_SCANCODE_V, SDL_SCANCODE_L, SDL_SCANCODE_C})
        if (keys[key]) pressed = key;
    const int heldKey = std::exchange(m_heldKey, pressed);
    if (!pressed || pressed == heldKey) return;
    Battle& battle = Battle::Current();
    if (pressed == SDL_SCANCODE_C) battle.resources.AddGold(500);
    else battle.Decide(pressed == SDL_SCANCODE_V);
}

void GamePlayScene::OnOpenWith(const BattleSetup& setup) { Get<GameController>()->PlayGame(setup); }

// Hiding the window raises `focus` and `pause`, which both call this before the popup is open.
void GamePlayScene::OnClickPause() {
    if (m_isPausing || !Battle::Current().isLoaded || Battle::Current().IsDecided()) return;
    m_isPausing = true;
    ScreenStack::Instance().PopUp("PausePopupScene", WhileAlive(this, [this] { m_isPausing = false; }));
}

void GamePlayScene::OnBackKeyPressed() {
    if (Battle::Current().IsDecided() || !Battle::Current().isLoaded) return;
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) OnClickPause();
    else AskToQuit();
}

// During the tutorial, leaving the battle skips the tutorial and counts as a victory.
void GamePlayScene::AskToQuit() {
    Popups::Ask(Phrases::GetText("tutorial/tutorial_skip_notify"), WhileAlive(this, [](bool isSure) {
                    if (isSure) Battle::Current().Decide(true);
                }));
}

void GamePlayScene::HandleFocus(bool hasFocus) {
    if (!hasFocus && !ScreenStack::Instance().HasPopup()) OnClickPause();
}

// Switches between the speeds 1 and 2, in test builds also 3.
void GamePlayScene::OnClickBtnSpeed() {
    float& speed = World::Get().clock.scale;
    const float fastest = BuildSettings::Instance().isTest ? 3 : 2;
    speed = speed < fastest ? speed + 1 : 1;
    if (BattleHud* hud = BattleHud::Instance) hud->ShowSpeed(int(speed));
}
