#include "upgrade_item_ui.h"

REGISTER_COMPONENT(UpgradeItemUI)

void UpgradeItemUI::SetData(const std::string& icon, const std::string& star, int cost, bool isBought, bool canBuy) {
    back->sprite = isBought ? boughtSprite : openSprite;
    img->sprite = icon;
    imgStar->sprite = star;
    lbStar->Write(std::to_string(cost));
    starGo->GetNode().SetActive(!isBought);
    unlockGo->SetActive(isBought);
    // the star keeps its colour: a grey gold star looks like a silver one
    for (Image* image : {back.Get(), img.Get(), starGo.Get()}) image->grey = !isBought && !canBuy;
}
