#pragma once
#include "ui/progress_bar.h"
#include "ui/text.h"

// Covers the way into a battle, with a tip to read. Its bar creeps on over the expected time; whoever is being loaded
// says with SetRemainingTime when he is ready. One for the whole run, in real time.
class LoadingBar : public Component {
public:
    Ref<ProgressBar> bar;
    Ref<Text> lbInfo;
    FIELDS(Component, bar, lbInfo)
    static LoadingBar& Instance();
    static bool IsFadingIn();  // what lies behind it is still seen

    int progress = 70;  // percent at the expected time

    // `timeOut` ends it for whoever never gets ready.
    void ShowForBattle(float time = 3, float timeout = 10);
    void AddCompletionHandler(std::function<void()> handler);  // called once, when it has gone
    void SetRemainingTime(float seconds);
    // However slow the device: no time-out counts before this work has ended, or whoever did it has gone.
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
