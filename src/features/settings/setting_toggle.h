#pragma once
#include "ui/toggle.h"

// What the player can switch on and off.
enum class SettingType { Sound, Music, Shake, BatterySaver, Reminders };
ENUM_NAMES(SettingType, Sound, Music, Shake, BatterySaver, Reminders)

// A switch in the settings. It shows the stored value. A change takes effect and is saved at once.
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
