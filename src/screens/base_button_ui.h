#pragma once
#include "ui/button.h"

// A button whose action is set by code. If it has a name, its clicks are reported to analytics.
//     buy->SetData(Bind<&ShopScene::Buy>(this));
class BaseButtonUI : public Button {
public:
    std::string buttonCategory, buttonName;
    FIELDS(Button, buttonCategory, buttonName)
    void SetData(const Delegate<>& onClickBtn);
    void Click() override;

private:
    Delegate<> m_onClickBtn;
};
