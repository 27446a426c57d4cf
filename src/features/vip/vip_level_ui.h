#pragma once
#include "design/goods/vip_level_data.h"
#include "ui/image.h"
#include "ui/text.h"

// A VIP level: its medal, its benefits, and the points that it needs.
class VipLevelUI : public Component {
public:
    Ref<Image> medal;
    Ref<Text> number, condition;
    Ref<Node> buffs, buff, currentMark;  // buff: the template of a line; currentMark: on the player's own level
    FIELDS(Component, medal, number, condition, buffs, buff, currentMark)

    void Show(const VipLevelData& row, int level, int current);
};
