#pragma once
#include "ui/image.h"
#include "ui/text.h"

// One step of an upgrade tree: bought, next, or still to come.
class UpgradeItemUI : public Component {
public:
    Ref<Image> back, img, starGo, imgStar;  // starGo: the price tag
    Ref<Text> lbStar;
    Ref<Node> unlockGo;  // the mark of what is bought
    std::string openSprite, boughtSprite;
    FIELDS(Component, back, img, starGo, imgStar, lbStar, unlockGo, openSprite, boughtSprite)

    void SetData(const std::string& icon, const std::string& star, int cost, bool isBought, bool canBuy);
};
