#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "offer_expiry.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// Something that the player must have done before a pack is sold to him.
class PackConditionUI : public Component {
public:
    Ref<Node> checkMark;
    Ref<Text> details;
    FIELDS(Component, checkMark, details)
};

// Who joins with a pack, in his frame; without a hero the pack itself stands there.
class PackFigureUI : public Component {
public:
    Ref<Image> hero, pack;
    Ref<Text> name;
    FIELDS(Component, hero, pack, name)
    void ShowHero(int id);
    void ShowPack(const ShopItemData& row);
};

struct PackOffer {
    int row = 0;
    const char* scene = "ShopSalebundleScene";  // "...NotHeroScene" and "...MultiHeroScene" have room for none and two
};

// One of the shop's packs, and the heroes who join with it.
class SaleBundleScene : public ScreenWithData<PackOffer> {
public:
    Ref<Text> title, price, vipPoints;
    Ref<Node> heroFrames, heroFrame;  // frame: a template with a PackFigureUI
    Ref<ListItemViewUI> gifts;
    Ref<Node> conditions, condition;  // condition: a template
    Ref<Button> buy;
    FIELDS(Screen, title, price, vipPoints, heroFrames, heroFrame, gifts, conditions, condition, buy)
    OPERATIONS(Screen, Buy)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const PackOffer& pack) override;
    void Refresh() override;
    std::string ExpiredMessage() const override;
    void Buy();

private:
    void ShowGoods();
    void ShowConditions();
    std::shared_ptr<const SaleBundleItemData> m_pack;
    OfferExpiry m_expiry;
};
