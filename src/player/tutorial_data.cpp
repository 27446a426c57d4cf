#include "tutorial_data.h"

#include "base/local_storage.h"
#include "profile.h"
#include "progress.h"

constexpr const char* kLastStory = "tut_last_story";  // part of the cloud backup, unlike this section
constexpr int LAST_MAP = 39, TOURNAMENT_MAP = 14, SECOND_WORLD_MAP = 20;

void TutorialData::DescribeSaved(SavedFields& saved) {
    saved("0", m_hasSkippedMap0), saved("1", m_hasCompletedTournamentTutorial), saved("2", m_hasCheckedOldSave);
    saved("3", m_hasSelectedWorldMap2), saved("4", m_hasShownMap25Notice), saved("5", m_lastMapStoryShown);
    saved.WriteOnly("HadShowNotifyLimitMap_25", m_hasShownMap25Notice);
}

void TutorialData::InitData() {
    m_hasSkippedMap0 = m_hasCompletedTournamentTutorial = m_hasCheckedOldSave = m_hasSelectedWorldMap2 = 0;
}

void TutorialData::ClearData() {
    Section::ClearData();
    m_hasSkippedMap0 = m_hasCompletedTournamentTutorial = m_hasCheckedOldSave = 0;
}

void TutorialData::RefreshData() {
    if (HasShownLastMapStory() || LocalStorage::Get().GetInt(kLastStory)) SetLastMapStoryShown(1);
    if (m_hasCheckedOldSave < 1 && HasCompletedFirstTutorial()) m_hasCompletedTournamentTutorial = 1;
    m_hasCheckedOldSave = 1;
    const Progress& progress = Profile<Progress>();
    if (progress.HasWonMap(TOURNAMENT_MAP)) m_hasCompletedTournamentTutorial = 1;
    if (progress.HasWonMap(SECOND_WORLD_MAP)) m_hasSelectedWorldMap2 = 1;
    SaveSoon();
}

bool TutorialData::HasCompletedFirstTutorial() const { return HasSkippedMap0() || Profile<Progress>().HasWonMap(0); }

void TutorialData::SkipMap(int mapId) {
    if (mapId == 0) m_hasSkippedMap0 = 1;
    SaveSoon();
}

void TutorialData::SetMap25NoticeShown(bool isShown) {
    m_hasShownMap25Notice = isShown;
    SaveSoon();
}

void TutorialData::CompleteTournamentTutorial() {
    m_hasCompletedTournamentTutorial = 1;
    SaveSoon();
}
void TutorialData::CompleteSelectWorldMap2() {
    m_hasSelectedWorldMap2 = 1;
    SaveSoon();
}

bool TutorialData::CanShowTournamentTutorial() const {
    return !HasCompletedTournamentTutorial() && Profile<Progress>().HasWonMap(TOURNAMENT_MAP);
}

void TutorialData::SetLastMapStoryShown(int value) {
    m_lastMapStoryShown = value;
    LocalStorage::Get().SetInt(kLastStory, value);
}

bool TutorialData::CanRepeatLastMapStory(int mapId) const {
    return mapId == LAST_MAP && Profile<Progress>().HasWonMap(mapId) && HasShownLastMapStory();
}

bool TutorialData::ShouldShowLastMapStory(int mapIdPlayed) const {
    return mapIdPlayed == LAST_MAP && Profile<Progress>().HasWonMap(mapIdPlayed) && !HasShownLastMapStory();
}

bool TutorialData::CanShowHeroRoomTutorial() {
    Progress& progress = Profile<Progress>();
    HeroItem* hero = progress.GetHeroItem(0);
    if (!hero || LocalStorage::Get().GetInt("tut_hero_room") != 0 || !progress.HasWonMap(0)) return false;
    const int points = hero->FreeSkillPoints();
    const Skill* first = hero->GetSkill(1);
    return hero->level >= 2 && first && first->level == 0 && points > 0;
}

REGISTER_SECTION(TutorialData, .load = 120, .refresh = 90)
