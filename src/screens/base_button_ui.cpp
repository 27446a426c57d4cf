#include "base_button_ui.h"

#include "base/kest_analytics.h"

REGISTER_COMPONENT(BaseButtonUI)

void BaseButtonUI::SetData(const Delegate<>& onClickBtn) {
    onClick.Remove(m_onClickBtn);
    onClick.Add(m_onClickBtn = onClickBtn);
}

void BaseButtonUI::Click() {
    if (interactable && !buttonName.empty()) KestAnalytics::LogButtonClick(buttonCategory, buttonName);
    Button::Click();
}
