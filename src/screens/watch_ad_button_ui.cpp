#include "watch_ad_button_ui.h"

REGISTER_COMPONENT(WatchAdButtonUI)

void WatchAdButtonUI::SetData(const std::string& nameBtn, const Delegate<>& onClickBtn, bool isInteractable,
                              bool isShowIcon, bool isShowName) {
    SetData(onClickBtn);
    interactable = isInteractable;
    if (icon) icon->SetActive(isShowIcon);
    if (!nameLb) return;
    nameLb->Write(nameBtn);
    nameLb->GetNode().SetActive(isShowName);
}
