#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

// The player as the server knows him, and the copy of his game there: when it was made, a new one, and the way back.
class BackupRestorePopupScene : public Screen {
public:
    Ref<Text> lbTimeBackup, TournamentRanklb, HeroNumberLb, NameUserlb, versionLabel, userIdLabel;
    Ref<Image> CountryImg;
    FIELDS(Screen, lbTimeBackup, TournamentRanklb, HeroNumberLb, NameUserlb, versionLabel, userIdLabel, CountryImg)
    OPERATIONS(Screen, OnClickBackupBtn, OnClickRestoreBtn, OnClickSetNameBtn, CopyID)

    void OnSet(const std::any& data) override;
    void OnClickBackupBtn();
    void OnClickRestoreBtn();
    void OnClickSetNameBtn();
    void CopyID();

private:
    void LoadUI();
    void UpdateBackUpTime();
};
