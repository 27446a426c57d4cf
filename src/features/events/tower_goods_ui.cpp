#include "tower_goods_ui.h"

#include "design/texts/phrases.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(TowerGoodsUI)

void TowerGoodsUI::Show(int place, const ShopExchangeItemData& row, int exchanged) {
    m_place = place;
    const int rest = std::max(row.limitedTotalExchange - exchanged, 0);
    gift->SetData(row.GetGiftsExchange());
    token->sprite = PictureNames::GetIcon(row.itemBuyType);
    price->WritePlain(std::to_string(row.spentQuantity));
    left->Write(Phrases::GetText("event/stock_lb", {rest}));
    taken->SetActive(rest == 0);
    button->interactable = rest > 0;
}
