#pragma once
#include "player/record.h"

// How often the player has copied his profile to the server and back today.
class DailyBackupAndRestore : public Record {
public:
    static inline bool isJustRestore = false;  // in this run; a new day then leaves the counts alone
    int number_backup = 0, number_restore = 0;

    void DescribeSaved(SavedFields& saved) override { saved("b", number_backup), saved("r", number_restore); }
    void InitData() override { number_backup = number_restore = 0; }
    void RefreshNewDay() {
        if (!isJustRestore) InitData();
    }
    bool CheckCanBackup() const;  // tells the player why not
    bool CheckCanRestore() const;
    void IncreaseRestoreNumber(int currentNumberRestore);  // the restored profile has a count of its own
    void IncreaseBackUpNumber() { ++number_backup; }
};
