#include "setting_button.h"

#include "base/device.h"
#include "player/days/notification_config.h"
#include "player/profile.h"
#include "player/setting.h"

REGISTER_COMPONENT(SettingButton)

namespace {

// The player has one switch for all reminders, the features have one each.
void SetReminders(bool isOn) {
    auto& config = Profile<NotificationConfig>();
    config.SetEnableNotifiCrystalMine(isOn);
    config.SetEnableNotifiRuneChest(isOn);
    config.SaveSoon();
}
void SetShake(bool isOn) {
    Profile<Setting>().SetOnShake(isOn);
    if (isOn) Device::Vibrate();
}

struct Choice {  // one for each TypeBtnSetting, in its order
    bool (*isOn)();
    void (*set)(bool isOn);
};
const Choice kChoices[]{
    {[] { return Profile<Setting>().OnSound() > 0; }, [](bool isOn) { Profile<Setting>().SetOnSound(isOn); }},
    {[] { return Profile<Setting>().OnMusic() > 0; }, [](bool isOn) { Profile<Setting>().SetOnMusic(isOn); }},
    {[] { return Profile<Setting>().OnShake() > 0; }, SetShake},
    {[] { return Profile<Setting>().BatterySave() > 0; }, [](bool isOn) { Profile<Setting>().SetBatterySave(isOn); }},
    {[] { return Profile<NotificationConfig>().IsAnyOn(); }, SetReminders},
};

}  // namespace

void SettingButton::OnEnable() { Show(kChoices[size_t(type)].isOn()); }
void SettingButton::Store(bool isOn) { kChoices[size_t(type)].set(isOn); }
