#pragma once
#include "frame/ss_controller.h"
#include "ui/button.h"
#include "ui/text.h"

struct RequirePopupData {
    std::string details, title, btnExitName, btnOkName;
    std::function<void(bool)> callback;
};

// A question with two buttons. It answers when it goes, so closing it in any other way means no.
class RequirePopupScene : public SSController {
public:
    Ref<Text> lbTitle, lbContent;
    Ref<Button> exit, ok;
    FIELDS(SSController, lbTitle, lbContent, exit, ok)
    OPERATIONS(SSController, OnClickOk)
    void OnSet(const std::any& data) override;
    void OnClickOk();

protected:
    void OnDisable() override;

private:
    std::shared_ptr<RequirePopupData> m_data;
    bool m_isOk = false;
};
