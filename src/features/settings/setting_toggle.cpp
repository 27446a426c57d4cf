#include "setting_toggle.h"

#include "base/device.h"
#include "player/days/notification_config.h"
#include "player/player_settings.h"
#include "player/profile.h"

REGISTER_COMPONENT(SettingToggle)

namespace {

// The settings have one switch for the reminders of all features.
void SetReminders(bool isOn) {
    auto& config = Profile<NotificationConfig>();
    config.SetCrystalMineOn(isOn);
    config.SetRuneChestOn(isOn);
    config.SaveSoon();
}
void SetShake(bool isOn) {
    Profile<PlayerSettings>().SetShakeOn(isOn);
    if (isOn) Device::Vibrate();
}

struct SettingAccess {  // indexed by SettingType
    bool (*get)();
    void (*set)(bool isOn);
};
const SettingAccess kSettings[]{
    {[] { return Profile<PlayerSettings>().IsSoundOn(); },
     [](bool isOn) { Profile<PlayerSettings>().SetSoundOn(isOn); }},
    {[] { return Profile<PlayerSettings>().IsMusicOn(); },
     [](bool isOn) { Profile<PlayerSettings>().SetMusicOn(isOn); }},
    {[] { return Profile<PlayerSettings>().IsShakeOn(); }, SetShake},
    {[] { return Profile<PlayerSettings>().IsBatterySavingOn(); },
     [](bool isOn) { Profile<PlayerSettings>().SetBatterySavingOn(isOn); }},
    {[] { return Profile<NotificationConfig>().IsAnyOn(); }, SetReminders},
};

}  // namespace

void SettingToggle::OnEnable() { SetWithoutNotify(kSettings[size_t(type)].get()); }
void SettingToggle::Apply(bool isOn) { kSettings[size_t(type)].set(isOn); }
