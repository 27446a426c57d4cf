#include "cup_score_ui.h"

#include "battle/battle.h"
#include "cup_battle.h"

REGISTER_COMPONENT(CupScoreUI)

void CupScoreUI::OnStart() {
    if (Battle::Now().setup.mode != GameMode::TOURNAMENT) return GetNode().SetActive(false);
    CupBattle::scoreChanged.Add<&CupScoreUI::Show>(this);
    Show(0);
}
