#pragma once
#include "player/record.h"

// How often the player has copied his profile to the server and back today.
class DailyBackupAndRestore : public Record {
public:
    static inline bool isJustRestore = false;  // the change of day that follows leaves the counts alone
    int numberBackup = 0, numberRestore = 0;

    void DescribeSaved(SavedFields& saved) override { saved("b", numberBackup), saved("r", numberRestore); }
    void InitData() override { numberBackup = numberRestore = 0; }
    void RefreshNewDay() {
        if (!std::exchange(isJustRestore, false)) InitData();
    }
    bool CheckCanBackup() const;  // tells the player why not
    bool CheckCanRestore() const;
    void IncreaseRestoreNumber(int currentNumberRestore);  // the restored profile has a count of its own
    void IncreaseBackUpNumber() { ++numberBackup; }
};
