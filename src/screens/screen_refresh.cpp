#include "screen_refresh.h"

#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/online/event_list.h"
#include "base/timer.h"
#include "player/section.h"
#include "popups.h"
#include "screen_part.h"
#include "screen_stack.h"
#include "ui/countdown.h"
#include "ui/ui.h"

#include <algorithm>

REGISTER_COMPONENT(ScreenRefresh)

static constexpr double kSoon = 0.5;
static double Now() { return World::Get().clock.realNow; }

void ScreenRefresh::AskIn(double seconds) {
    if (seconds > 0) s_next = std::min(s_next, Now() + seconds);
}

void ScreenRefresh::WaitForNextDay() {
    const int64_t now = GameClock::Instance().NowInSeconds();
    int64_t left = std::max<int64_t>(GameClock::Instance().GetEndTimeOfDaySecondsRemain(), 0) + 1;
    constexpr int64_t kDay = GameClock::DAY_SECONDS;
    for (const ListedEvent& event : EventList::All()) {
        if (event.end <= now) continue;
        const int64_t nextDay = event.start > now ? event.start : now + kDay - (now - event.start) % kDay;
        left = std::min({left, nextDay - now, event.end - now});
    }
    s_next = Now() + double(left);
}

void ScreenRefresh::OnCreate() {
    WaitForNextDay();
    Section::changed.Add<&ScreenRefresh::OnChange>(this);
    Countdown::ended.Add<&ScreenRefresh::OnTime>(this);
    GameClock::synced.Add<&ScreenRefresh::OnTime>(this);
    EventList::changed.Add<&ScreenRefresh::OnTime>(this);
    AppEvents::pause.Add<&ScreenRefresh::OnPause>(this);
    Timer::Woke.Add<&ScreenRefresh::OnTime>(this);
}

void ScreenRefresh::OnPause(bool isPaused) {
    if (!isPaused) OnTime();
}

void ScreenRefresh::OnUpdate() {
    static Vec2 window;
    if (window != Ui::Get().Pixels()) window = Ui::Get().Pixels(), m_hasChanged = true;
    if (Now() >= s_next) OnTime();
    if ((!m_hasChanged && !m_hasTimePassed) || Ui::Get().input.First()) return;
    if (m_hasTimePassed) WaitForNextDay(), timePassed.RaiseGuarded();
    m_hasTimePassed = false;
    refreshing.RaiseGuarded();
    m_hasChanged = false;
    RefreshAll();
    if (m_hasChanged) refreshing.RaiseGuarded();  // a page has finished what was due, as an upgrade of the mine
    CloseEnded();
    // A clock may end in the very second that still belongs to the old.
    m_looksAgain = m_hasTimePassed && !m_looksAgain;
    if (m_looksAgain) AskIn(1);
    m_hasChanged = m_hasTimePassed = false;  // also what screens have noted down while they were shown
}

static void RefreshWithParts(const Ref<Screen>& screen) {
    const std::string_view name = screen->GetType().name;
    std::vector<ScreenPart*> parts;  // from within: whatever a part lies in may know more of it
    screen->GetNode().GetAll(parts);
    for (size_t i = parts.size(); i-- > 0;) Guard(name, [&] { parts[i]->Refresh(); });
    if (screen) Guard(name, [&] { screen->Refresh(); });
}

void ScreenRefresh::Show(Screen& screen) {
    RefreshWithParts(&screen);
    if (!screen.Ended().empty()) AskIn(kSoon);
}

void ScreenRefresh::RefreshAll() {
    for (const Ref<Screen>& screen : ScreenStack::Instance().Seen())
        if (screen && screen->Ended().empty()) RefreshWithParts(screen);
}

// Whoever is just looking at his gifts, or paying, may finish that first.
void ScreenRefresh::CloseEnded() {
    ScreenStack& screens = ScreenStack::Instance();
    for (const Ref<Screen>& screen : screens.Seen()) {
        const std::string word = screen ? screen->Ended() : "";
        if (word.empty() || screen->GetNode().name == screens.StackScreenBottom()) continue;
        if (screen != screens.Front() || screens.IsBusy() || screens.IsShowLoading()) AskIn(kSoon);
        else screens.Close(*screen, [word] { Popups::Tell(word); });
    }
}
