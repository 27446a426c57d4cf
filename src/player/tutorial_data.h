#pragma once
#include "section.h"

// Which tutorials and notices the player has seen on this device. Hints are stored in LocalStorage instead, under keys
// with the prefix "tut_", which are part of the cloud backup.
class TutorialData : public Section {
public:
    TutorialData() : Section("tutorial_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void RefreshData() override;  // completes tutorials that the player's progress makes unnecessary
    void ClearData() override;    // and lets the first tutorials appear again

    bool HasCompletedFirstTutorial() const;
    bool HasSkippedMap0() const { return m_hasSkippedMap0 > 0; }
    void SkipMap(int mapId);

    bool HasCompletedTournamentTutorial() const { return m_hasCompletedTournamentTutorial > 0; }
    void CompleteTournamentTutorial();
    bool CanShowTournamentTutorial() const;

    // After the first world is won, the world map opens once at the second world.
    bool HasSelectedWorldMap2() const { return m_hasSelectedWorldMap2 > 0; }
    void CompleteSelectWorldMap2();

    bool HasShownMap25Notice() const { return m_hasShownMap25Notice; }
    void SetMap25NoticeShown(bool isShown);

    // The story after the last map.
    bool HasShownLastMapStory() const { return m_lastMapStoryShown > 0; }
    void SetLastMapStoryShown(int value);
    bool CanRepeatLastMapStory(int mapId) const;
    bool ShouldShowLastMapStory(int mapIdPlayed) const;

    static bool CanShowHeroRoomTutorial();  // once the first hero has a skill point to spend

private:
    int m_hasSkippedMap0 = 0, m_hasCompletedTournamentTutorial = 0, m_hasCheckedOldSave = 0, m_hasSelectedWorldMap2 = 0;
    bool m_hasShownMap25Notice = false;
    int m_lastMapStoryShown = 0;
};
