#include "price_on_button.h"

#include "picture_names.h"
#include "player/shop/purchases.h"
#include "time_remain_ui.h"
#include "ui/image.h"

void PriceOnButton::Show(Node& button, const ShopItemData& row) {
    const BaseItem price = row.IsSoldForMoney() ? BaseItem() : Purchases::PriceOf(row);
    Show(button, price);
    Text& label = *button.Find("Label")->Get<Text>();
    if (row.IsSoldForMoney()) label.SetPlainText(row.GetLocalPrice());
    else if (price.quantity < 1) label.ShowKey("event/free_name");
}

void PriceOnButton::Show(Node& button, const BaseItem& price) {
    const bool isFree = price.quantity < 1;
    button.Find("Label")->SetActive(isFree), button.Find("Cost")->SetActive(!isFree);
    if (TimeRemainUI* wait = button.Find("Label")->Get<TimeRemainUI>()) wait->Stop();
    if (!isFree) Show(button, PictureNames::GetIcon(price.ItemType()), std::to_string(price.quantity));
}

void PriceOnButton::ShowWaitTime(Node& button, int64_t seconds) {
    button.Find("Label")->SetActive(true), button.Find("Cost")->SetActive(false);
    button.Find("Label")->Get<TimeRemainUI>()->StartCountdown(seconds, TimeRemainFormatType::DDHHMMSS);
}

void PriceOnButton::Show(Node& button, const std::string& icon, const std::string& words) {
    button.Find("Label")->SetActive(false), button.Find("Cost")->SetActive(true);
    button.Find("PriceIcon")->Get<Image>()->sprite = icon;
    button.Find("Price")->Get<Text>()->SetPlainText(words);
}
