#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// Something that the player must have done before a pack is sold to him.
class PackConditionUI : public Component {
public:
    Ref<Node> check;
    Ref<Text> details;
    FIELDS(Component, check, details)
};

// One of the shop's packs, given by its number, and the hero who joins with it.
class SaleBundleScene : public Screen {
public:
    Ref<Text> title, heroName, price, favour;
    Ref<Image> hero;
    Ref<ListItemViewUI> gifts;
    Ref<Node> conditions, condition;  // condition: a template
    Ref<Button> buy;
    FIELDS(Screen, title, heroName, price, favour, hero, gifts, conditions, condition, buy)
    OPERATIONS(Screen, Buy)

    void OnSet(const std::any& data) override;
    void Buy();

private:
    std::shared_ptr<const SaleBundleItemData> m_pack;
};
