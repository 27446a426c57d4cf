#pragma once
#include "player/section.h"

// Which of the device's notifications the player wants.
class NotificationConfig : public Section {
public:
    NotificationConfig() : Section("notification_config") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("0", m_enableNotifiCrystalMine), saved("1", m_enableNotifiRuneChest);
    }
    void InitData() override { m_enableNotifiCrystalMine = m_enableNotifiRuneChest = 1; }
    void InsertData(Record* stored) override;

    bool IsCrystalMineOn() const { return m_enableNotifiCrystalMine > 0; }
    bool IsRuneChestOn() const { return m_enableNotifiRuneChest > 0; }
    bool IsAnyOn() const { return IsCrystalMineOn() || IsRuneChestOn(); }
    void SetEnableNotifiCrystalMine(bool on) { m_enableNotifiCrystalMine = on; }
    void SetEnableNotifiRuneChest(bool on) { m_enableNotifiRuneChest = on; }

private:
    int m_enableNotifiCrystalMine = 0, m_enableNotifiRuneChest = 0;
};
