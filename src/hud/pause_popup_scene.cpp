#include "pause_popup_scene.h"

#include "after_battle.h"
#include "battle/battle.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PausePopupScene)

void PausePopupScene::OnOpen() { m_answer = PopupCallbackType::Exit; }

void PausePopupScene::OnEnable() { ++World::Get().clock.pauses; }

void PausePopupScene::OnDisable() {
    --World::Get().clock.pauses;
    AfterBattle::GoOn(m_answer);
}

void PausePopupScene::OnClickExit() { Close(); }
void PausePopupScene::OnClickQuit() { Ask("popup/require_exit", PopupCallbackType::Quit); }
void PausePopupScene::OnClickRestart() {
    const bool isCup = Battle::Now().setup.mode == GameMode::TOURNAMENT;
    Ask(isCup ? "popup/require_replay_cup" : "popup/require_replay", PopupCallbackType::Replay);
}

// Whoever says no plays on.
void PausePopupScene::Ask(const char* question, PopupCallbackType answer) {
    Popups::Ask(Ui::Get().texts.Get(question), WhileAlive(this, [this, answer](bool isOk) {
                    if (isOk) m_answer = answer;
                    Close();
                }));
}
