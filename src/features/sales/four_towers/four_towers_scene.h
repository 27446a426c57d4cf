#pragma once
#include "screens/ss_controller.h"
#include "screens/time_remain_ui.h"
#include "ui/button.h"

// All purple towers at once, for whoever has none of them.
class FourTowersScene : public SSController {
public:
    Ref<TimeRemainUI> clock;
    Ref<Node> towers, tower;  // tower: a template with a PurpleTowerUI
    Ref<Text> price, before, favour;
    Ref<Button> buy;
    FIELDS(SSController, clock, towers, tower, price, before, favour, buy)
    OPERATIONS(SSController, Buy)

    void OnSet(const std::any& data) override;
    void Buy();
};
