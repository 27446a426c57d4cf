#include "timed_button_ui.h"

REGISTER_COMPONENT(TimedButtonUI)

void TimedButtonUI::SetData(bool isActive, int64_t timeRemain, const Delegate<>& callback) {
    GetNode().SetActive(isActive);
    if (!isActive) return;
    SetData(callback);
    if (!timeLb) return;
    timeLb->onFinished.Set<&TimedButtonUI::OnCountdownFinished>(this);
    timeLb->StartCountdown(timeRemain);
}
