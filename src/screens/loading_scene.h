#pragma once
#include "screen.h"

#include <functional>

// Covers everything while the game waits for an answer. Each Show needs a Hide, or ends with its own timeout. Timeouts
// use real time, so that they also end while the battle is paused.
class LoadingScene : public Screen {
public:
    Ref<Node> img, shield;
    FIELDS(Screen, img, shield)

    void Show(float alpha, float timeout, bool showsImage, std::function<void()> onTimeout);
    void Hide(bool endsAll);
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
