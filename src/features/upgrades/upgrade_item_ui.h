#pragma once
#include "ui/image.h"
#include "ui/text.h"

// A step of an upgrade tree: bought, next, or still to come.
class UpgradeItemUI : public Component {
public:
    Ref<Image> background, img, priceTag, imgStar;
    Ref<Text> lbStar;
    Ref<Node> boughtMark;
    std::string openSprite, boughtSprite;
    FIELDS(Component, background, img, priceTag, imgStar, lbStar, boughtMark, openSprite, boughtSprite)

    void SetData(const std::string& icon, const std::string& star, int cost, bool isBought, bool canBuy);
};
