#include "pause_popup_scene.h"

#include "battle/battle.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PausePopupScene)

void PausePopupScene::OnOpen() { m_answer = PopupAnswer::Resume; }

void PausePopupScene::OnClickQuit() {
    // In the cup, a result only counts if the player stays until all lives are lost.
    const bool isCup = Battle::Current().setup.mode == GameMode::TOURNAMENT;
    Ask(isCup ? "popup/require_exit_cup" : "popup/require_exit", PopupAnswer::Quit);
}
void PausePopupScene::OnClickRestart() {
    const auto payment = AfterBattle::restartPayments.find(Battle::Current().setup.mode);
    if (payment == AfterBattle::restartPayments.end()) return Ask("popup/require_replay", PopupAnswer::Replay);
    Popups::Ask(Ui::Get().texts.Get("popup/require_replay_cup"), WhileAlive(this, [this, payment](bool isOk) {
                    if (!isOk) return Close();
                    payment->second(WhileAlive(this, [this](bool mayStart) {
                        if (mayStart) m_answer = PopupAnswer::Replay;
                        Close();
                    }));
                }));
}

// If the player says no, the battle continues.
void PausePopupScene::Ask(const char* question, PopupAnswer answer) {
    Popups::Ask(Ui::Get().texts.Get(question), WhileAlive(this, [this, answer](bool isOk) {
                    if (isOk) m_answer = answer;
                    Close();
                }));
}
