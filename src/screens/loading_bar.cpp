#include "loading_bar.h"

#include "base/random.h"
#include "ui/canvas.h"
#include "ui/picture_loading.h"
#include "ui/tween_clips.h"

REGISTER_COMPONENT(LoadingBar)

static Ref<LoadingBar> s_instance;

LoadingBar& LoadingBar::Instance() {
    if (!s_instance) s_instance = Instantiate(*World::Get().templates.Get("LoadingBar"), nullptr).Get<LoadingBar>();
    return *s_instance;
}

bool LoadingBar::IsFadingIn() {
    if (!s_instance || !s_instance->IsActive()) return false;
    return World::Get().clock.realNow < s_instance->m_opaqueAt || PictureLoading::IsHidden(*s_instance->Get<Canvas>());
}

void LoadingBar::ShowForBattle(float expectedTime, float timeout) {
    targetPercent = 70;
    m_expectedTime = expectedTime;
    m_elapsedTime = 0;
    m_endsAt = World::Get().clock.realNow + double(timeout);
    m_isFull = m_isHiding = false;
    lbInfo->ShowKey("tips/loading_" + std::to_string(Random::Range(0, 3)));
    if (!GetNode().IsActive()) m_opaqueAt = World::Get().clock.realNow + double(Get<TweenClips>()->Length("show"));
    GetNode().SetActive(true);
    bar->Set(0, true);
}

void LoadingBar::AddCompletionHandler(std::function<void()> handler) {
    m_onLoadingComplete.push_back(std::move(handler));
}

// The earliest end counts: a later estimate cannot extend the timeout.
void LoadingBar::SetRemainingTime(float seconds) {
    if (seconds < m_expectedTime - m_elapsedTime) m_elapsedTime = std::max(m_expectedTime - seconds, 0.0f);
    else m_expectedTime = m_elapsedTime + seconds;
    if (!m_isFull) m_endsAt = std::min(m_endsAt, World::Get().clock.realNow + double(seconds));
}

void LoadingBar::OnUpdate() {
    constexpr double kFullTime = 0.15;  // seconds for which the full bar is visible
    const double now = World::Get().clock.realNow;
    m_elapsedTime += World::Get().clock.realDelta;
    const float part = m_expectedTime > 0 ? float(targetPercent) / 100 * m_elapsedTime / m_expectedTime : 1;
    bar->Set(m_isFull ? 1 : std::clamp(part, bar->value, 0.99f));
    if (now < m_endsAt || m_isHiding || !m_work.expired()) return;
    if (!m_isFull) {
        m_isFull = true;
        m_endsAt = now + kFullTime;
        return;
    }
    m_isHiding = true;
    Get<TweenClips>()->Play("hide", Bind<&LoadingBar::Finish>(this));
}

void LoadingBar::Finish() {
    if (!m_isHiding) return;  // shown again in the meantime
    GetNode().SetActive(false);
    for (const auto& handler : std::exchange(m_onLoadingComplete, {})) RunGuarded("after loading", handler);
}
