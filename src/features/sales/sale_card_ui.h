#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// A card with a pack of a sale: its contents, and its price now and before. Parts that a card lacks are null.
class SaleCardUI : public Component {
public:
    Ref<Text> title, badge, oldPrice, limitText, quantity;
    Ref<Image> image, runeBorder;  // runeBorder: for a single rune
    Ref<Node> soldOut, infoButton;
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    FIELDS(Component, title, badge, oldPrice, limitText, quantity, image, runeBorder, soldOut, infoButton, gifts, buy)
    OPERATIONS(Component, Buy, Explain)

    struct Pack {
        std::shared_ptr<const ShopItemData> row;
        std::string title{}, picture{}, details{};  // picture: empty chooses one from the contents
        std::string badge{};                        // such as "-30%"
        int boughtCount = -1;                       // shown with the row's limit; -1 hides both
    };
    void Show(const Pack& pack);
    virtual void Buy();
    void Explain();

    static std::string PictureOf(const Gifts& gifts);

protected:
    void Pay(const std::shared_ptr<const ShopItemData>& row);
    Pack m_pack;
};
