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

struct PackOffer {
    int row = 0;
    static constexpr const char* scene = "ShopSalebundleScene";
};

// One of the shop's packs, and the hero who joins with it.
class SaleBundleScene : public ScreenOf<PackOffer> {
public:
    Ref<Text> title, heroName, price, favour;
    Ref<Image> hero;
    Ref<ListItemViewUI> gifts;
    Ref<Node> conditions, condition;  // condition: a template
    Ref<Button> buy;
    FIELDS(Screen, title, heroName, price, favour, hero, gifts, conditions, condition, buy)
    OPERATIONS(Screen, Buy)

    void OnOpen() override { OnSet({}); }
    void OnSet(const PackOffer& pack) override;
    void Buy();

private:
    std::shared_ptr<const SaleBundleItemData> m_pack;
};
