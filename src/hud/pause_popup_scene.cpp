#include "pause_popup_scene.h"

#include "after_battle.h"
#include "battle/start_game_data.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

REGISTER_COMPONENT(PausePopupScene)

void PausePopupScene::OnSet(const std::any&) { m_answer = PopupCallbackType::Exit; }

void PausePopupScene::OnEnable() { ++World::Get().clock.pauses; }

void PausePopupScene::OnDisable() {
    --World::Get().clock.pauses;
    AfterBattle::SaveDataEndGame(m_answer, nullptr, false);
}

void PausePopupScene::OnClickExit() { Close(); }
void PausePopupScene::OnClickQuit() { Ask("popup/require_exit", PopupCallbackType::Quit); }
void PausePopupScene::OnClickRestart() {
    const bool isCup = StartGameData::selectedMode == GameMode::TOURNAMENT;
    Ask(isCup ? "popup/require_replay_cup" : "popup/require_replay", PopupCallbackType::Replay);
}

// Whoever says no plays on.
void PausePopupScene::Ask(const char* question, PopupCallbackType answer) {
    PopUpUtils::ShowRequirePopup(Ui::Get().texts.Get(question), WhileAlive(this, [this, answer](bool isOk) {
                                     if (isOk) m_answer = answer;
                                     Close();
                                 }));
}
