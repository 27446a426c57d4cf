#include "cup_score_ui.h"

#include "battle/start_game_data.h"
#include "cup_battle.h"

REGISTER_COMPONENT(CupScoreUI)

void CupScoreUI::OnEnable() {
    if (StartGameData::selectedMode != GameMode::TOURNAMENT) return GetNode().SetActive(false);
    CupBattle::scoreChanged.Add<&CupScoreUI::Show>(this);
    Show(0);
}
