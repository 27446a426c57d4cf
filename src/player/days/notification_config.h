#pragma once
#include "player/section.h"

// Which of the device's notifications the player wants.
class NotificationConfig : public Section {
public:
    NotificationConfig() : Section("notification_config") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("0", enableNotifiCrystalMine), saved("1", enableNotifiRuneChest);
    }
    void InitData() override { enableNotifiCrystalMine = enableNotifiRuneChest = 1; }
    void InsertData(Record* stored) override;

    bool EnableNotifiCrystalMine() const { return enableNotifiCrystalMine > 0; }
    bool EnableNotifiRuneChest() const { return enableNotifiRuneChest > 0; }
    bool EnableAny() const { return EnableNotifiCrystalMine() || EnableNotifiRuneChest(); }
    void SetEnableNotifiCrystalMine(bool on) { enableNotifiCrystalMine = on; }
    void SetEnableNotifiRuneChest(bool on) { enableNotifiRuneChest = on; }

private:
    int enableNotifiCrystalMine = 0, enableNotifiRuneChest = 0;
};
