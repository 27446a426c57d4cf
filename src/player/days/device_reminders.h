#pragma once
#include "engine/engine.h"

struct LocalNotification {
    int id = 0;
    std::string title, body;
    std::string channel = "game_channel", smallIcon = "icon_small", largeIcon = "icon_large";
    int64_t deliveryTime = 0;  // in seconds since 1970
};

// Hands the reminders to the device when the game goes into the background, and takes them back when it returns. Where
// a system can show them, its part of the program listens here; elsewhere they are only written to the log.
class DeviceReminders : public Component {
public:
    static inline Event<const LocalNotification&> Scheduled;
    static inline Event<> Cancelled;       // all that are planned or shown
    static inline bool isEnabled = false;  // once the player has begun to play

    static void ScheduleNotification(const LocalNotification& notification);
    static void CancelAll();
    static void ScheduleAll(int64_t now);  // all reminders, as they stand

protected:
    void OnCreate() override;

private:
    void OnPause(bool isPaused);
    void OnQuit();
};
