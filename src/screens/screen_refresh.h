#pragma once
#include "engine/engine.h"

class Screen;

// Keeps open screens true. A screen says in Refresh what it shows; when, it need not know. It is asked again
// - when a clock on it has ended, or a moment that it has named here because it shows no clock for it;
// - when the day has changed, the player comes back to the game, or the server has told something new;
// - when money, goods or anything else that is saved of him has changed, or the window its size.
// What changes together is shown at once, in the next frame, but nothing changes under a finger.
class ScreenRefresh : public Component {
public:
    static inline Event<> timePassed;  // before that: what depends on the hour is brought up to date
    static inline Event<> refreshing;  // each time, before the screens; once more if one of them has changed something
    static void RefreshIn(double seconds);
    static void RefreshScreen(Screen& screen);  // for the first time, or when it lies open again

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnChange() { m_hasChanged = true; }
    void OnTime() { m_hasTimePassed = true; }
    void OnPause(bool isPaused);
    static void ScheduleNextDay();  // or for that of an event, which may begin at another hour
    static void RefreshAll();
    static void CloseExpired();
    bool m_hasChanged = false, m_hasTimePassed = false, m_isRepeat = false;
    static inline double s_nextRefresh = 0;  // when something changes that has no clock
};
