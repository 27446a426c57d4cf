#pragma once
#include "ss_controller.h"
#include "ui/text.h"

// A few words that go by themselves after two seconds.
class NotifyPopupScene : public SSController {
public:
    Ref<Text> lbText;
    Ref<Node> imgBg;
    FIELDS(SSController, lbText, imgBg)
    void OnSet(const std::any& data) override;
    void OnBackKeyPressed() override { Hide(); }

private:
    Routine IEHide();
    void Hide();
    void Finish();
};
