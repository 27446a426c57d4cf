#include "cup_score_ui.h"

#include "battle/battle.h"
#include "cup_score_tracker.h"

REGISTER_COMPONENT(CupScoreUI)

void CupScoreUI::OnStart() {
    if (Battle::Current().setup.mode != GameMode::TOURNAMENT) return GetNode().SetActive(false);
    CupScoreTracker::scoreChanged.Add<&CupScoreUI::Show>(this);
    Show(0);
}
