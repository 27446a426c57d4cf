#pragma once
#include "ui/image.h"
#include "ui/text.h"

// One step of an upgrade tree: bought, next, or still to come.
class UpgradeItemUI : public Component {
public:
    Ref<Image> background, img, priceTag, imgStar;  // priceTag: the price tag
    Ref<Text> lbStar;
    Ref<Node> boughtMark;  // the mark of what is bought
    std::string openSprite, boughtSprite;
    FIELDS(Component, background, img, priceTag, imgStar, lbStar, boughtMark, openSprite, boughtSprite)

    void SetData(const std::string& icon, const std::string& star, int cost, bool isBought, bool canBuy);
};
