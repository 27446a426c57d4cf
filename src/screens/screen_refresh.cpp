#include "screen_refresh.h"

#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "base/online/server_connection.h"
#include "base/timer.h"
#include "player/section.h"
#include "popups.h"
#include "screen_part.h"
#include "screen_stack.h"
#include "ui/countdown.h"
#include "ui/ui.h"

#include <algorithm>

REGISTER_COMPONENT(ScreenRefresh)

static constexpr double kRetryDelay = 0.5;
static double Now() { return World::Get().clock.realNow; }

void ScreenRefresh::RefreshIn(double seconds) {
    if (seconds > 0) s_nextRefresh = std::min(s_nextRefresh, Now() + seconds);
}

void ScreenRefresh::ScheduleNextDay() {
    const int64_t now = GameClock::Instance().NowInSeconds();
    int64_t left = std::max<int64_t>(GameClock::Instance().SecondsToEndOfGameDay(), 0) + 1;
    constexpr int64_t kDay = GameClock::DAY_SECONDS;
    for (const ScheduledEvent& event : EventSchedule::All()) {
        if (event.end <= now) continue;
        const int64_t nextDay = event.start > now ? event.start : now + kDay - (now - event.start) % kDay;
        left = std::min({left, nextDay - now, event.end - now});
    }
    s_nextRefresh = Now() + double(left);
}

void ScreenRefresh::OnCreate() {
    ScheduleNextDay();
    Section::changed.Add<&ScreenRefresh::OnDataChanged>(this);
    Countdown::anyFinished.Add<&ScreenRefresh::OnTimePassed>(this);
    GameClock::synced.Add<&ScreenRefresh::OnTimePassed>(this);
    EventSchedule::changed.Add<&ScreenRefresh::OnTimePassed>(this);
    AppEvents::pause.Add<&ScreenRefresh::OnPause>(this);
    Timer::Resumed.Add<&ScreenRefresh::OnTimePassed>(this);
}

void ScreenRefresh::OnPause(bool isPaused) {
    if (!isPaused) OnTimePassed();
}

void ScreenRefresh::OnUpdate() {
    static Vec2 lastWindowSize;
    if (lastWindowSize != Ui::Get().Pixels()) {
        lastWindowSize = Ui::Get().Pixels();
        m_hasChanged = true;
    }
    if (Now() >= s_nextRefresh) OnTimePassed();
    if ((!m_hasChanged && !m_hasTimePassed) || Ui::Get().input.FirstTouch()) return;
    if (m_hasTimePassed) {
        ScheduleNextDay();
        timePassed.RaiseGuarded();
    }
    m_hasTimePassed = false;
    refreshing.RaiseGuarded();
    m_hasChanged = false;
    RefreshAll();
    if (m_hasChanged) refreshing.RaiseGuarded();  // a page may have changed data, such as the mine's level
    CloseExpired();
    // A countdown may end within the last second of the old period. Then refresh once more.
    m_isRepeat = m_hasTimePassed && !m_isRepeat;
    if (m_isRepeat) RefreshIn(1);
    m_hasChanged = m_hasTimePassed = false;  // ignore changes that the screens made while they were refreshed
}

static void RefreshWithParts(const Ref<Screen>& screen) {
    const std::string_view name = screen->GetType().name;
    std::vector<ScreenPart*> parts;  // inner parts are refreshed first, because outer ones may override them
    screen->GetNode().GetAll(parts);
    for (size_t i = parts.size(); i-- > 0;) RunGuarded(name, [&] { parts[i]->Refresh(); });
    if (screen) RunGuarded(name, [&] { screen->Refresh(); });
}

void ScreenRefresh::RefreshScreen(Screen& screen) {
    ServerConnection::RetryNow();  // the screen may show what the server sends
    RefreshWithParts(&screen);
    if (!screen.ExpiredMessage().empty()) RefreshIn(kRetryDelay);
}

void ScreenRefresh::RefreshAll() {
    for (const Ref<Screen>& screen : ScreenStack::Instance().VisibleScreens())
        if (screen && screen->ExpiredMessage().empty()) RefreshWithParts(screen);
}

// Expired screens stay open while the player looks at gifts or pays.
void ScreenRefresh::CloseExpired() {
    ScreenStack& screens = ScreenStack::Instance();
    for (const Ref<Screen>& screen : screens.VisibleScreens()) {
        const std::string message = screen ? screen->ExpiredMessage() : "";
        if (message.empty() || screen->GetNode().name == screens.MainScreenName()) continue;
        if (screen != screens.Front() || screens.IsBusy() || screens.IsLoadingShown()) RefreshIn(kRetryDelay);
        else screens.Close(*screen, [message] { Popups::Notify(message); });
    }
}
