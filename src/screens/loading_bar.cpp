#include "loading_bar.h"

#include "base/chance.h"
#include "ui/clips.h"

REGISTER_COMPONENT(LoadingBar)

static Ref<LoadingBar> s_instance;

LoadingBar& LoadingBar::Instance() {
    if (!s_instance) s_instance = Instantiate(*World::Get().templates.Get("LoadingBar"), nullptr).Get<LoadingBar>();
    return *s_instance;
}

bool LoadingBar::IsFadingIn() {
    return s_instance && s_instance->IsActive() && World::Get().clock.realNow < s_instance->m_coversFrom;
}

void LoadingBar::ShowLoadingGamePlay(float time, float timeOut) {
    progress = 70;
    m_time = time;
    m_timeCurrent = 0;
    m_endsAt = World::Get().clock.realNow + double(timeOut);
    m_isFull = m_isLeaving = false;
    lbInfo->Show("tips/loading_" + std::to_string(Chance::Range(0, 3)));
    if (!GetNode().IsActive()) m_coversFrom = World::Get().clock.realNow + double(Get<Clips>()->Length("show"));
    GetNode().SetActive(true);
    bar->Set(0, true);
}

void LoadingBar::RegisterEventLoadingComplete(std::function<void()> handler) {
    m_onLoadingComplete.push_back(std::move(handler));
}

// The earliest end holds: the time-out stays behind everything that is promised later.
void LoadingBar::UpdateTimeRemain(float seconds) {
    if (seconds < m_time - m_timeCurrent) m_timeCurrent = std::max(m_time - seconds, 0.0f);
    else m_time = m_timeCurrent + seconds;
    if (!m_isFull) m_endsAt = std::min(m_endsAt, World::Get().clock.realNow + double(seconds));
}

void LoadingBar::OnUpdate() {
    constexpr double kFullTime = 0.15;  // seconds for which the full bar is seen
    const double now = World::Get().clock.realNow;
    m_timeCurrent += World::Get().clock.realDelta;
    const float part = m_time > 0 ? float(progress) / 100 * m_timeCurrent / m_time : 1;
    bar->Set(m_isFull ? 1 : std::clamp(part, bar->value, 0.99f));
    if (now < m_endsAt || m_isLeaving || !m_work.expired()) return;
    if (!std::exchange(m_isFull, true)) {
        m_endsAt = now + kFullTime;
        return;
    }
    m_isLeaving = true;
    Get<Clips>()->Play("hide", Bind<&LoadingBar::Finish>(this));
}

void LoadingBar::Finish() {
    if (!m_isLeaving) return;  // shown anew meanwhile
    GetNode().SetActive(false);
    for (const auto& handler : std::exchange(m_onLoadingComplete, {})) Guard("after loading", handler);
}
