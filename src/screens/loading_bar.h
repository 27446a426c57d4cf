#pragma once
#include "ui/progress_bar.h"
#include "ui/text.h"

// Covers the screen while a battle loads, and shows a tip. At first the bar advances as fast as `expectedTime` says.
// When the battle is nearly ready, the loading code calls SetRemainingTime. The bar runs in real time.
class LoadingBar : public Component {
public:
    Ref<ProgressBar> bar;
    Ref<Text> lbInfo;
    FIELDS(Component, bar, lbInfo)
    static LoadingBar& Instance();
    static bool IsFadingIn();  // the screen behind it is still visible

    int targetPercent = 70;  // how full the bar is after the expected time

    // Hides the bar after `timeout` seconds if the loading code never reports its end.
    void ShowForBattle(float expectedTime = 3, float timeout = 10);
    void AddCompletionHandler(std::function<void()> handler);  // called once, when the bar is hidden
    void SetRemainingTime(float seconds);
    // Keeps the bar visible until `work` is released, even beyond the timeout: devices may be slow.
    void WaitFor(const std::shared_ptr<void>& work) { m_work = work; }
    bool IsShown() const { return GetNode().IsActive(); }

protected:
    void OnUpdate() override;

private:
    void Finish();
    float m_expectedTime = 0, m_elapsedTime = 0;
    double m_endsAt = 0, m_opaqueAt = 0;
    std::weak_ptr<void> m_work;
    bool m_isFull = false, m_isHiding = false;
    std::vector<std::function<void()>> m_onLoadingComplete;
};
