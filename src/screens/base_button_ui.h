#pragma once
#include "ui/button.h"

// A button whose action is given by code, and whose clicks are counted when it has a name.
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
