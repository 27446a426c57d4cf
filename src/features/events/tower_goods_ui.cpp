#include "tower_goods_ui.h"

#include "design/texts/phrases.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(TowerGoodsUI)

void TowerGoodsUI::Show(int index, const ShopExchangeItemData& row, int exchanged) {
    m_index = index;
    const int left = std::max(row.totalLimit - exchanged, 0);
    gift->SetData(row.GetGifts());
    token->sprite = PictureNames::GetIcon(row.currency);
    price->SetPlainText(std::to_string(row.currencyPrice));
    remaining->SetText(Phrases::GetText("event/stock_lb", {left}));
    taken->SetActive(left == 0);
    button->interactable = left > 0;
}
