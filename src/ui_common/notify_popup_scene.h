#pragma once
#include "frame/ss_controller.h"
#include "ui/text.h"

// A short notice on a strip that is as wide as its text.
class NotifyPopupScene : public SSController {
public:
    Ref<Text> lbText;
    Ref<Rect> imgBg;
    FIELDS(SSController, lbText, imgBg)
    void OnSet(const std::any& data) override;

private:
    Routine IEHide();
};
