#pragma once
#include "cup_rules.h"
#include "screens/rewards/reward_item_ui.h"
#include "ui/image.h"

// The gifts for a rank or a place.
class CupPrizeUI : public Component {
public:
    Ref<Image> rank;
    Ref<Text> name;
    Ref<Node> gifts, giftCell;  // giftCell: a template
    FIELDS(Component, rank, name, gifts, giftCell)

    void Show(const std::string& sprite, const std::string& text, const CupGifts& prizes);
};
