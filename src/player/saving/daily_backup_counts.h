#pragma once
#include "player/record.h"

// How often the player has copied his profile to the server and back today.
class DailyBackupCounts : public Record {
public:
    static inline bool wasJustRestored = false;  // the change of day that follows leaves the counts alone
    int backups = 0, restores = 0;

    void DescribeSaved(SavedFields& saved) override { saved("b", backups), saved("r", restores); }
    void InitData() override { backups = restores = 0; }
    void RefreshNewDay() {
        if (!std::exchange(wasJustRestored, false)) InitData();
    }
    bool RequireBackupAllowed() const;  // tells the player why not
    bool RequireRestoreAllowed() const;
    void CountRestore(int currentNumberRestore);  // the restored profile has a count of its own
    void CountBackup() { ++backups; }
};
