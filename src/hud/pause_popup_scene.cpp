#include "pause_popup_scene.h"

#include "after_battle.h"
#include "battle/battle.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PausePopupScene)

void PausePopupScene::OnClickQuit() {
    // In the cup, a result only counts if the player stays until all lives are lost.
    const bool isCup = Battle::Current().setup.mode == GameMode::TOURNAMENT;
    Ask(isCup ? "popup/require_exit_cup" : "popup/require_exit", [] { AfterBattle::HandleAnswer(PopupAnswer::Quit); });
}

void PausePopupScene::OnClickRestart() {
    const auto restart = [] { AfterBattle::HandleAnswer(PopupAnswer::Replay); };
    const auto payment = AfterBattle::restartPayments.find(Battle::Current().setup.mode);
    if (payment == AfterBattle::restartPayments.end()) return Ask("popup/require_replay", restart);
    Ask("popup/require_replay_cup", [this, payment, restart] {
        payment->second(WhileAlive(this, [this, restart](bool mayStart) { mayStart ? restart() : Close(); }));
    });
}

// If the player says no, the battle continues. Otherwise this popup covers it until the next screen replaces both.
void PausePopupScene::Ask(const char* question, const std::function<void()>& onYes) {
    Popups::Ask({.text = Ui::Get().texts.Get(question),
                 .answer = WhileAlive(this, [this, onYes](bool isYes) { isYes ? onYes() : Close(); }),
                 .opensMain = true});
}
