#include "loading_scene.h"

#include <algorithm>
#include <limits>

REGISTER_COMPONENT(LoadingScene)

void LoadingScene::Show(float alpha, float timeOut, bool isShowImage, std::function<void()> onTimeOut) {
    const double now = World::Get().clock.realNow;
    const bool isNew = !IsHeld();
    m_holders.push_back({timeOut > 0 ? now + timeOut : std::numeric_limits<double>::infinity(), std::move(onTimeOut)});
    GetNode().SetActive(true);
    if (img) img->SetActive(isShowImage);
    if (!shield) return;
    Tween& dim = Ui::Get().tweens.Fade(*shield, alpha, 0.4f).InRealTime();
    if (isNew) dim.From(0);  // not from where the last one has ended
}

// Nobody tells which Show is over: the others keep the earliest time-outs, so that none of them can stay for ever.
void LoadingScene::Hide(bool isForceHide) {
    if (isForceHide) m_holders.clear();
    else if (!m_holders.empty()) m_holders.erase(std::ranges::max_element(m_holders, {}, &Holder::until));
    if (m_holders.empty()) GetNode().SetActive(false);
}

void LoadingScene::OnUpdate() {
    const double now = World::Get().clock.realNow;
    std::vector<Holder> late;
    std::erase_if(m_holders, [&](Holder& holder) {
        if (holder.until > now) return false;
        late.push_back(std::move(holder));
        return true;
    });
    if (m_holders.empty()) GetNode().SetActive(false);
    for (const Holder& holder : late)
        if (holder.onTimeOut) Guard("time-out of the loading screen", holder.onTimeOut);
}
