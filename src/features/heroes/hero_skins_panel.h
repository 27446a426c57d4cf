#pragma once
#include "skin_item_ui.h"

// All skins of one hero.
class HeroSkinsPanel : public Component {
public:
    Ref<Node> container, skinCell;  // skinCell: a template
    FIELDS(Component, container, skinCell)

    void SetData(int heroId);
};
