#pragma once
#include "screen.h"
#include "ui/text.h"

// A few words that go by themselves after two seconds.
class NotifyPopupScene : public Screen {
public:
    Ref<Text> lbText;
    Ref<Node> imgBg;
    FIELDS(Screen, lbText, imgBg)
    void OnSet(const std::any& data) override;
    void OnBackKeyPressed() override { Hide(); }

private:
    Routine IEHide();
    void Hide();
    void Finish();
};
