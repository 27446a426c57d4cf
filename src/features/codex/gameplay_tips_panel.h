#pragma once
#include "ui/image.h"
#include "ui/text.h"
#include "ui/toggle_group.h"

// The codex's tips: a list of titles, and the selected tip.
class GameplayTipsPanel : public Component {
public:
    Ref<ToggleGroup> tips;
    Ref<Text> tipNameLb, tipLb;
    Ref<Image> tipImg;
    FIELDS(Component, tips, tipNameLb, tipLb, tipImg)
    OPERATIONS(Component, OnSelectTip)
    void OnSelectTip(int index);

protected:
    void OnStart() override { tips->Select(0); }
};
