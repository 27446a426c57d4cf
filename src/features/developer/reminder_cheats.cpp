#include "base/build_settings.h"
#include "player/days/device_reminders.h"
#include "player/days/notification_config.h"
#include "player/profile.h"
#include "screens/popups.h"
#include "screens/rising_text.h"
#include "ui/input_field.h"

#include <cstdlib>
#include <ctime>

// Developer tools on the settings screen, only in test builds: sends one reminder after some seconds.
class ReminderCheats : public Component {
public:
    Ref<InputField> id, time;
    FIELDS(Component, id, time)
    OPERATIONS(Component, Remind)

    void Remind() {
        const auto say = [](const char* text) { RisingText::Instance().ShowGiftText(text); };
        if (id->Value().empty() || time->Value().empty()) return say("DATA IS EMPTY!");
        const auto& all = Reminder::All();
        const auto reminder = std::ranges::find(all, std::atoi(id->Value().c_str()), &Reminder::id);
        if (reminder == all.end()) return say("ID NOT EXIST!");
        const int seconds = std::atoi(time->Value().c_str());
        if (seconds <= 60) return say("TIME > 60 Seconds");
        const auto& config = Profile<NotificationConfig>();
        if (reminder->id == 3 && !config.IsCrystalMineOn()) return Popups::Notify("Crystal Mine Notification Is Off!");
        if (reminder->id == 5 && !config.IsRuneChestOn()) return Popups::Notify("Rune Chest Notification Is Off!");
        DeviceReminders::Schedule(*reminder, std::time(nullptr) + seconds);
        id->SetValue(""), time->SetValue("");
    }

protected:
    void OnCreate() override { GetNode().SetActive(BuildSettings::Instance().isTest); }
};
REGISTER_COMPONENT(ReminderCheats)
