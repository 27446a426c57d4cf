#include "tutorial_data.h"

#include "base/settings.h"
#include "base_user.h"
#include "progress.h"

constexpr int REQUIRE_SIDE_MAP_ID = 39, TOURNAMENT_MAP = 14, SECOND_WORLD_MAP = 20;

void TutorialData::DescribeSaved(SavedFields& saved) {
    saved("0", skipMap0), saved("1", completeTournament), saved("2", isCheckCompleteTournament);
    saved("3", completeSelectWorldmapTheme2), saved("4", hadShowNotifyMap_25), saved("5", hadShowDialogMap39);
    saved.WriteOnly("HadShowNotifyLimitMap_25", hadShowNotifyMap_25);
}

void TutorialData::InitData() {
    skipMap0 = completeTournament = isCheckCompleteTournament = completeSelectWorldmapTheme2 = 0;
}

void TutorialData::ClearData() {
    Section::ClearData();
    skipMap0 = completeTournament = isCheckCompleteTournament = 0;
}

void TutorialData::RefreshData() {
    if (isCheckCompleteTournament < 1 && HasCompletedFirstTutorial()) completeTournament = 1;
    isCheckCompleteTournament = 1;
    const Progress& info = Profile<Progress>();
    if (info.CheckUnlockMap(TOURNAMENT_MAP)) completeTournament = 1;
    if (info.CheckUnlockMap(SECOND_WORLD_MAP)) completeSelectWorldmapTheme2 = 1;
    SaveSoon();
}

bool TutorialData::HasCompletedFirstTutorial() const { return IsSkipMap0() || Profile<Progress>().CheckUnlockMap(0); }

void TutorialData::SetAndSaveSkipMap(int mapId) {
    if (mapId == 0) skipMap0 = 1;
    SaveSoon();
}

bool TutorialData::CanShowTournamentTutorial() const {
    return !IsCompleteTournament() && Profile<Progress>().CheckUnlockMap(TOURNAMENT_MAP);
}

bool TutorialData::CanReShowDialogMap39(int mapId) const {
    return mapId == REQUIRE_SIDE_MAP_ID && Profile<Progress>().CheckUnlockMap(mapId) && HadShowDialogMap39();
}

bool TutorialData::CanAutoShowDialogMap39(int mapIdPlayed) const {
    return mapIdPlayed == REQUIRE_SIDE_MAP_ID && Profile<Progress>().CheckUnlockMap(mapIdPlayed) &&
           !HadShowDialogMap39();
}

bool TutorialData::CanShowHeroRoomTutorial() {
    Progress& info = Profile<Progress>();
    HeroItem* hero = info.GetHeroItem(0);
    if (!hero || Settings::Get().GetInt("tut_hero_room") != 0 || !info.CheckUnlockMap(0)) return false;
    const int points = hero->UpdatePointSkill();
    const Skill* first = hero->GetSkill(1);
    return hero->Level >= 2 && first && first->level == 0 && points > 0;
}

REGISTER_SECTION(TutorialData, .load = 120, .refresh = 90)
