#include "pause_popup_scene.h"

#include "battle/battle.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PausePopupScene)

void PausePopupScene::OnOpen() { m_answer = PopupCallbackType::Resume; }

void PausePopupScene::OnClickQuit() {
    // A result counts only if he stays until the last light is out.
    const bool isCup = Battle::Now().setup.mode == GameMode::TOURNAMENT;
    Ask(isCup ? "popup/require_exit_cup" : "popup/require_exit", PopupCallbackType::Quit);
}
void PausePopupScene::OnClickRestart() {
    const auto fare = AfterBattle::fares.find(Battle::Now().setup.mode);
    if (fare == AfterBattle::fares.end()) return Ask("popup/require_replay", PopupCallbackType::Replay);
    Popups::Ask(Ui::Get().texts.Get("popup/require_replay_cup"), WhileAlive(this, [this, fare](bool isOk) {
                    if (!isOk) return Close();
                    fare->second(WhileAlive(this, [this](bool mayStart) {
                        if (mayStart) m_answer = PopupCallbackType::Replay;
                        Close();
                    }));
                }));
}

// Whoever says no plays on.
void PausePopupScene::Ask(const char* question, PopupCallbackType answer) {
    Popups::Ask(Ui::Get().texts.Get(question), WhileAlive(this, [this, answer](bool isOk) {
                    if (isOk) m_answer = answer;
                    Close();
                }));
}
