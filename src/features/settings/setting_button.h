#pragma once
#include "ui/toggle.h"

// What the player can switch on and off.
enum class TypeBtnSetting { Sound, Music, Shake, BatterySaver, Reminders };
ENUM_NAMES(TypeBtnSetting, Sound, Music, Shake, BatterySaver, Reminders)

// A switch of the settings. It shows what is stored; a change takes effect and is stored at once.
class SettingButton : public Toggle {
public:
    TypeBtnSetting type = TypeBtnSetting::Sound;
    FIELDS(Toggle, type)

protected:
    void OnCreate() override { onChanged.Add<&SettingButton::Store>(this); }
    void OnEnable() override;

private:
    void Store(bool isOn);
};
