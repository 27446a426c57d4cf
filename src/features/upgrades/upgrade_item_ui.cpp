#include "upgrade_item_ui.h"

REGISTER_COMPONENT(UpgradeItemUI)

void UpgradeItemUI::SetData(const std::string& icon, const std::string& star, int cost, bool isBought, bool canBuy) {
    background->sprite = isBought ? boughtSprite : openSprite;
    img->sprite = icon;
    imgStar->sprite = star;
    lbStar->SetText(std::to_string(cost));
    priceTag->GetNode().SetActive(!isBought);
    boughtMark->SetActive(isBought);
    // the star keeps its colour: a grey gold star looks like a silver one
    for (Image* image : {background.Get(), img.Get(), priceTag.Get()}) image->grey = !isBought && !canBuy;
}
