#include "take_button_ui.h"

REGISTER_COMPONENT(TakeButtonUI)

void TakeButtonUI::SetData(bool isInteractable, bool isReceived, const std::string& takeLabel,
                           const std::string& takenLabel) {
    interactable = isInteractable;
    if (img) img->SetActive(!isReceived);
    if (!nameLb) return;
    const std::string& name = isReceived ? takenLabel : takeLabel;
    if (name.empty()) nameLb->ShowKey(isReceived ? "button/reward_video_received" : "button/btnclaim");
    else nameLb->SetText(name);
}
