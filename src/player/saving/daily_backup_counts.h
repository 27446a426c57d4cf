#pragma once
#include "player/record.h"

// How often the player has saved the profile to the server, and restored it, today.
class DailyBackupCounts : public Record {
public:
    static inline bool wasJustRestored = false;  // keeps the counts when the restored profile begins a new day
    int backups = 0, restores = 0;

    void DescribeSaved(SavedFields& saved) override { saved("b", backups), saved("r", restores); }
    void InitData() override { backups = restores = 0; }
    void RefreshNewDay() {
        if (!std::exchange(wasJustRestored, false)) InitData();
    }
    bool RequireBackupAllowed() const;  // shows the reason if not
    bool RequireRestoreAllowed() const;
    void CountRestore(int restoresBefore);  // pass the count before the restore, which replaces it
    void CountBackup() { ++backups; }
};
