#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "offer_expiry.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// A condition that the player must meet before buying a pack.
class PackConditionUI : public Component {
public:
    Ref<Node> checkMark;
    Ref<Text> details;
    FIELDS(Component, checkMark, details)
};

// The framed picture of a hero in a pack, or of the pack itself if it has no hero.
class PackFigureUI : public Component {
public:
    Ref<Image> hero, pack;
    Ref<Text> name;
    FIELDS(Component, hero, pack, name)
    void ShowHero(int id);
    void ShowPack(const ShopItemData& row);
};

struct SaleBundleParams {
    int row = 0;
    // "ShopSalebundleNotHeroScene" is for packs without a hero, "ShopSalebundleMultiHeroScene" for two.
    const char* scene = "ShopSalebundleScene";
};

// Sells one of the shop's packs, and shows its heroes.
class SaleBundleScene : public ScreenWithData<SaleBundleParams> {
public:
    Ref<Text> title, price, vipPoints;
    Ref<Node> heroFrames, heroFrame;  // heroFrame: a template with a PackFigureUI
    Ref<ListItemViewUI> gifts;
    Ref<Node> conditions, condition;  // condition: a template
    Ref<Button> buy;
    FIELDS(Screen, title, price, vipPoints, heroFrames, heroFrame, gifts, conditions, condition, buy)
    OPERATIONS(Screen, Buy)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const SaleBundleParams& pack) override;
    void Refresh() override;
    std::string ExpiredMessage() const override;
    void Buy();

private:
    void ShowGoods();
    void ShowConditions();
    std::shared_ptr<const SaleBundleItemData> m_pack;
    OfferExpiry m_expiry;
};
