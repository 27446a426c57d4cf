#pragma once
#include "popups.h"
#include "screen.h"
#include "ui/text.h"

// A short text that disappears after two seconds.
class NotifyPopupScene : public ScreenWithData<Notice> {
public:
    Ref<Text> lbText;
    Ref<Node> imgBg;
    FIELDS(Screen, lbText, imgBg)
    void OnOpenWith(const Notice& notice) override;

private:
    Routine HidingAfterDelay();
    void Hide();
    void Finish();
};
