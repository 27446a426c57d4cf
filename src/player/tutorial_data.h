#pragma once
#include "section.h"

// Which tutorials and notices the player has seen on this device. Hints are counted in Settings, under "tut_...", and
// those notes go with him.
class TutorialData : public Section {
public:
    TutorialData() : Section("tutorial_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void RefreshData() override;  // who is far enough needs no tutorial

    bool HasCompletedFirstTutorial() const;
    bool IsSkipMap0() const { return m_skipMap0 > 0; }
    void SetAndSaveSkipMap(int mapId);

    bool IsCompleteTournament() const { return m_completeTournament > 0; }
    void SetCompleteTournament() { m_completeTournament = 1, SaveSoon(); }
    bool CanShowTournamentTutorial() const;

    bool IsCompleteSelectWorldmap2() const { return m_completeSelectWorldmapTheme2 > 0; }
    void SetCompleteSelectWorldmap2() { m_completeSelectWorldmapTheme2 = 1, SaveSoon(); }

    // The story after the last map.
    bool HadShowDialogMap39() const { return m_hadShowDialogMap39 > 0; }
    void SetHadShowDialogMap39(int value);
    bool CanReShowDialogMap39(int mapId) const;
    bool CanAutoShowDialogMap39(int mapIdPlayed) const;

    static bool CanShowHeroRoomTutorial();  // the first hero has his first point to spend

private:
    int m_skipMap0 = 0, m_completeTournament = 0, m_isCheckCompleteTournament = 0, m_completeSelectWorldmapTheme2 = 0;
    bool m_hadShowNotifyMap25 = false;
    int m_hadShowDialogMap39 = 0;
};
