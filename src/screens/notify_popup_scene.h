#pragma once
#include "popups.h"
#include "screen.h"
#include "ui/text.h"

// A few words that go by themselves after two seconds.
class NotifyPopupScene : public ScreenOf<Notice> {
public:
    Ref<Text> lbText;
    Ref<Node> imgBg;
    FIELDS(Screen, lbText, imgBg)
    void OnSet(const Notice& notice) override;

private:
    Routine GoingByItself();
    void Hide();
    void Finish();
};
