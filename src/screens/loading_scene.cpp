#include "loading_scene.h"

#include <algorithm>
#include <limits>

REGISTER_COMPONENT(LoadingScene)

void LoadingScene::Show(float alpha, float timeout, bool showsImage, std::function<void()> onTimeout) {
    const double now = World::Get().clock.realNow;
    const bool isNew = !HasRequests();
    m_requests.push_back({timeout > 0 ? now + timeout : std::numeric_limits<double>::infinity(), std::move(onTimeout)});
    GetNode().SetActive(true);
    if (img) img->SetActive(showsImage);
    if (!shield) return;
    Tween& dim = Ui::Get().tweens.Fade(*shield, alpha, 0.4f).InRealTime();
    if (isNew) dim.From(0);  // fade in from transparent, not from the alpha of the previous request
}

// Hide does not know which Show it belongs to. It removes the request with the latest timeout, so that the overlay
// cannot stay longer than any remaining request allows.
void LoadingScene::Hide(bool endsAll) {
    if (endsAll) m_requests.clear();
    else if (!m_requests.empty())
        m_requests.erase(std::ranges::max_element(m_requests, {}, &LoadingRequest::timeoutAt));
    if (m_requests.empty()) GetNode().SetActive(false);
}

void LoadingScene::OnUpdate() {
    const double now = World::Get().clock.realNow;
    std::vector<LoadingRequest> expired;
    std::erase_if(m_requests, [&](LoadingRequest& request) {
        if (request.timeoutAt > now) return false;
        expired.push_back(std::move(request));
        return true;
    });
    if (m_requests.empty()) GetNode().SetActive(false);
    for (const LoadingRequest& request : expired)
        if (request.onTimeout) RunGuarded("time-out of the loading screen", request.onTimeout);
}
