#pragma once
#include "design/goods/vip_item_data.h"
#include "ui/image.h"
#include "ui/text.h"

// A VIP level: its medal, what it makes better, and when it is reached.
class VipLevelUI : public Component {
public:
    Ref<Image> medal;
    Ref<Text> number, condition;
    Ref<Node> buffs, buff, here;  // buff: the template of a line; here: marks the player's own level
    FIELDS(Component, medal, number, condition, buffs, buff, here)

    void Show(const VipItemData& row, int level, int current);
};
