#pragma once
#include "engine/engine.h"

class Screen;

// Keeps open screens up to date. Screens implement Refresh and do not need to know when it is called:
// - when a countdown on the screen has ended, or a time given to RefreshIn has passed;
// - when a new day begins, the player returns to the game, or the server sends new data;
// - when saved data such as money has changed, or the size of the window.
// Changes are collected and shown together in the next frame, but not while the player touches the screen.
class ScreenRefresh : public Component {
public:
    static inline Event<> timePassed;  // raised before `refreshing`, to update data that depends on the time
    static inline Event<> refreshing;  // raised before the screens refresh, and again if that changed data
    static void RefreshIn(double seconds);
    static void RefreshScreen(Screen& screen);  // when the screen opens, or is visible again

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnDataChanged() { m_hasChanged = true; }
    void OnTimePassed() { m_hasTimePassed = true; }
    void OnPause(bool isPaused);
    static void ScheduleNextDay();  // refreshes at midnight, or when an event starts, ends or begins its next day
    static void RefreshAll();
    static void CloseExpired();
    bool m_hasChanged = false, m_hasTimePassed = false, m_isRepeat = false;
    static inline double s_nextRefresh = 0;  // real time
};
