#include "pause_popup_scene.h"

#include "after_battle.h"
#include "battle/battle.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PausePopupScene)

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
                        if (!mayStart) return Close();
                        AfterBattle::HandleAnswer(PopupAnswer::Replay);
                    }));
                }));
}

// If the player says no, the battle continues. Otherwise this popup covers it until the next screen replaces both.
void PausePopupScene::Ask(const char* question, PopupAnswer answer) {
    Popups::Ask(Ui::Get().texts.Get(question), WhileAlive(this, [this, answer](bool isOk) {
                    if (!isOk) return Close();
                    AfterBattle::HandleAnswer(answer);
                }));
}
