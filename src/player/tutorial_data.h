#pragma once
#include "section.h"

// Which tutorials and notices the player has seen on this device.
class TutorialData : public Section {
public:
    TutorialData() : Section("tutorial_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void RefreshData() override;  // who is far enough needs no tutorial
    void ClearData() override;

    bool HasCompletedFirstTutorial() const;
    bool IsSkipMap0() const { return skipMap0 > 0; }
    void SetAndSaveSkipMap(int mapId);

    bool IsCompleteTournament() const { return completeTournament > 0; }
    void SetCompleteTournament() { completeTournament = 1, SaveSoon(); }
    bool CanShowTournamentTutorial() const;

    bool IsCompleteSelectWorldmap2() const { return completeSelectWorldmapTheme2 > 0; }
    void SetCompleteWorldmap1() { completeSelectWorldmapTheme2 = 1, SaveSoon(); }
    bool HadShowNotifyLimitMap_25() const { return hadShowNotifyMap_25; }
    void SetHadShowNotifyLimitMap_25(bool value) { hadShowNotifyMap_25 = value, SaveSoon(); }

    // The talk before the side map.
    bool HadShowDialogMap39() const { return hadShowDialogMap39 > 0; }
    void SetHadShowDialogMap39(int value) { hadShowDialogMap39 = value; }
    bool CanReShowDialogMap39(int mapId) const;
    bool CanAutoShowDialogMap39(int mapIdPlayed) const;

    static bool CanShowHeroRoomTutorial();  // the first hero has his first point to spend

private:
    int skipMap0 = 0, completeTournament = 0, isCheckCompleteTournament = 0, completeSelectWorldmapTheme2 = 0;
    bool hadShowNotifyMap_25 = false;
    int hadShowDialogMap39 = 0;
};
