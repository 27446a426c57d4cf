#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

// The player as the server knows him, and the copy of his game there: when it was made, a new one, and the way back.
class BackupRestorePopupScene : public Screen {
public:
    Ref<Text> lbTimeBackup, tournamentRanklb, heroNumberLb, nameUserlb, versionLabel, userIdLabel;
    Ref<Image> countryImg;
    FIELDS(Screen, lbTimeBackup, tournamentRanklb, heroNumberLb, nameUserlb, versionLabel, userIdLabel, countryImg)
    OPERATIONS(Screen, OnClickBackupBtn, OnClickRestoreBtn, OnClickSetNameBtn, CopyPlayerId)

    void OnOpen() override;
    void OnClickBackupBtn();
    void OnClickRestoreBtn();
    void OnClickSetNameBtn();
    void CopyPlayerId();

private:
    void ShowPlayer();
    void UpdateBackUpTime();
};
