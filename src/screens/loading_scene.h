#pragma once
#include "screen.h"

#include <functional>

// The veil over everything while the game waits for an answer. Each Show needs its Hide; one that does not come is
// replaced by that Show's own time-out, in real time, so that a paused battle cannot keep it up.
class LoadingScene : public Screen {
public:
    Ref<Node> img, shield;
    FIELDS(Screen, img, shield)

    void Show(float alpha, float timeout, bool isShowImage, std::function<void()> onTimeout);
    void Hide(bool isForceHide);
    bool HasRequests() const { return !m_requests.empty(); }

protected:
    void OnUpdate() override;

private:
    struct LoadingRequest {
        double timeoutAt;
        std::function<void()> onTimeout;
    };
    std::vector<LoadingRequest> m_requests;
};
