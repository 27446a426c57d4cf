#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/ss_controller.h"
#include "screens/time_remain_ui.h"
#include "ui/button.h"
#include "ui/image.h"

// The crystal mine at one of its levels.
class MineLevelUI : public Component {
public:
    Ref<Image> image;
    Ref<Text> level, rate, room;
    FIELDS(Component, image, level, rate, room)
    void Show(int shown);
};

// The mine as it is, and as it could be at once, for money.
class MineRushScene : public SSController {
public:
    Ref<TimeRemainUI> clock;
    Ref<MineLevelUI> now, then;
    Ref<ListItemViewUI> gifts;  // that come with the levels
    Ref<Button> buy;
    Ref<Text> price;
    FIELDS(SSController, clock, now, then, gifts, buy, price)
    OPERATIONS(SSController, Buy)

    void OnSet(const std::any& data) override;
    void Buy();
};
