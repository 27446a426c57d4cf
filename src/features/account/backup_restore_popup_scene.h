#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

// Shows the player's account and the time of the last backup, and lets the player back up or restore the game.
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
