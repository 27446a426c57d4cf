#pragma once
#include "player/section.h"

// Which notifications the player wants to receive.
class NotificationConfig : public Section {
public:
    NotificationConfig() : Section("notification_config") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_crystalMineOn), saved("1", m_runeChestOn); }
    void InitData() override { m_crystalMineOn = m_runeChestOn = 1; }
    void ApplyStored(Record* stored) override;

    bool IsCrystalMineOn() const { return m_crystalMineOn > 0; }
    bool IsRuneChestOn() const { return m_runeChestOn > 0; }
    bool IsAnyOn() const { return IsCrystalMineOn() || IsRuneChestOn(); }
    void SetCrystalMineOn(bool on) { m_crystalMineOn = on; }
    void SetRuneChestOn(bool on) { m_runeChestOn = on; }

private:
    int m_crystalMineOn = 0, m_runeChestOn = 0;
};
