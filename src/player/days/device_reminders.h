#pragma once
#include "engine/engine.h"
#include "reminder.h"

struct LocalNotification {
    int id = 0;
    std::string title, body;
    std::string channel = "game_channel", smallIcon = "icon_small", largeIcon = "icon_large";
    int64_t deliveryTime = 0;  // in seconds since 1970
};

// Schedules the reminders on the device when the game goes into the background, and cancels them when it returns. Each
// platform's code must handle Scheduled and Cancelled; without a handler, reminders only appear in the log.
class DeviceReminders : public Component {
public:
    static inline Event<const LocalNotification&> Scheduled;
    static inline Event<> Cancelled;       // cancels planned notifications and removes visible ones
    static inline bool isEnabled = false;  // set once the player has begun to play

    static void Schedule(const Reminder& reminder, int64_t deliveryTime);
    static void CancelAll();
    static void ScheduleAll(int64_t now);

protected:
    void OnCreate() override;

private:
    void OnPause(bool isPaused);
    void OnQuit();
};
