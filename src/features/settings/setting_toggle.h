#pragma once
#include "ui/toggle.h"

// What the player can switch on and off.
enum class SettingType { Sound, Music, Shake, BatterySaver, Reminders };
ENUM_NAMES(SettingType, Sound, Music, Shake, BatterySaver, Reminders)

// A switch of the settings. It shows what is stored; a change takes effect and is stored at once.
class SettingToggle : public Toggle {
public:
    SettingType type = SettingType::Sound;
    FIELDS(Toggle, type)

protected:
    void OnCreate() override { onChanged.Add<&SettingToggle::Apply>(this); }
    void OnEnable() override;

private:
    void Apply(bool isOn);
};
