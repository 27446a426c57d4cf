#include "base_trigger_event_button_ui.h"

REGISTER_COMPONENT(BaseTriggerEventButtonUI)

void BaseTriggerEventButtonUI::SetData(bool isActive, int64_t timeRemain, const Delegate<>& callback) {
    GetNode().SetActive(isActive);
    if (!isActive) return;
    SetData(callback);
    if (!timeLb) return;
    timeLb->onFinished.Set<&BaseTriggerEventButtonUI::OnFinishCountDown>(this);
    timeLb->SetTimeRemain(timeRemain);
}
