#include "device_reminders.h"

#include "base/app_events.h"
#include "base/build_settings.h"
#include "base/log.h"
#include "base/random.h"
#include "design/texts/phrases.h"
#include "notification_config.h"
#include "player/profile.h"

#include <ctime>

REGISTER_COMPONENT(DeviceReminders)

void DeviceReminders::OnCreate() {
    AppEvents::pause.Add<&DeviceReminders::OnPause>(this);
    AppEvents::quit.Add<&DeviceReminders::OnQuit>(this);
    CancelAll();  // not needed while the game is open
}

void DeviceReminders::OnQuit() { OnPause(true); }

void DeviceReminders::OnPause(bool isPaused) {
    if (!isPaused) CancelAll();
    else if (isEnabled && !BuildSettings::Instance().isTest) ScheduleAll(int64_t(std::time(nullptr)));
}

// A player who has switched off all feature notifications gets no other reminders either.
void DeviceReminders::ScheduleAll(int64_t now) {
    if (!Profile<NotificationConfig>().IsAnyOn()) return;
    for (const Reminder& reminder : Reminder::All())
        RunGuarded("reminder", [&] {
            if (const int64_t due = reminder.plan(now); due > now) Schedule(reminder, due);
        });
}

void DeviceReminders::Schedule(const Reminder& reminder, int64_t deliveryTime) {
    const LocalNotification notification{
        .id = reminder.id,
        .title = Phrases::GetText("label/game_name"),
        .body = Phrases::GetText(reminder.keys[size_t(Random::Range(0, int(reminder.keys.size())))]),
        .deliveryTime = deliveryTime};
    const time_t time = time_t(deliveryTime);
    char moment[32] = "";
    std::strftime(moment, sizeof moment, "%Y-%m-%d %H:%M:%S", std::localtime(&time));
    Log::Info("[Notification] " + std::to_string(notification.id) + " at " + moment + ": " + notification.body);
    Scheduled.RaiseGuarded(notification);
}

void DeviceReminders::CancelAll() {
    Log::Info("[Notification] All cancelled");
    Cancelled.RaiseGuarded();
}
