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

void WatchAdButtonUI::Offer(AdsPlacementType placement, const AdsManager::Answer& answer) {
    m_placement = placement;
    m_answer = answer;
    SetData(Bind<&WatchAdButtonUI::Watch>(this));
    interactable = AdsManager::CanShow(placement);
}

void WatchAdButtonUI::Watch() {
    AdsManager::Show(m_placement, [button = Ref<WatchAdButtonUI>(this), answer = m_answer](bool isWatched) {
        if (button) button->interactable = AdsManager::CanShow(button->m_placement);
        answer(isWatched);
    });
}
