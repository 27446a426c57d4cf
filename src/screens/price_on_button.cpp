#include "price_on_button.h"

#include "picture_names.h"
#include "player/shop/purchases.h"
#include "time_remain_ui.h"
#include "ui/image.h"

// Shows either the label or the cost.
static void ShowLabel(Node& button, bool isLabel) {
    button.Find("Label")->SetActive(isLabel);
    button.Find("Cost")->SetActive(!isLabel);
}

void PriceOnButton::Show(Node& button, const ShopItemData& row) {
    const BaseItem price = row.IsSoldForMoney() ? BaseItem() : Purchases::PriceOf(row);
    Show(button, price);
    Text& label = *button.Find("Label")->Get<Text>();
    if (row.IsSoldForMoney()) label.SetPlainText(row.GetLocalPrice());
    else if (price.quantity < 1) label.ShowKey("event/free_name");
}

void PriceOnButton::Show(Node& button, const BaseItem& price) {
    const bool isFree = price.quantity < 1;
    ShowLabel(button, isFree);
    if (TimeRemainUI* wait = button.Find("Label")->Get<TimeRemainUI>()) wait->Stop();
    if (!isFree) Show(button, PictureNames::GetIcon(price.ItemType()), std::to_string(price.quantity));
}

void PriceOnButton::ShowWaitTime(Node& button, int64_t seconds) {
    ShowLabel(button, true);
    button.Find("Label")->Get<TimeRemainUI>()->StartCountdown(seconds, TimeRemainFormatType::DDHHMMSS);
}

void PriceOnButton::Show(Node& button, const std::string& icon, const std::string& words) {
    ShowLabel(button, false);
    button.Find("PriceIcon")->Get<Image>()->sprite = icon;
    button.Find("Price")->Get<Text>()->SetPlainText(words);
}
