#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// A pack of a sale: what is in it, and what it costs now and before. Some parts are missing on cards that do not need
// them.
class SaleCardUI : public Component {
public:
    Ref<Text> title, badge, oldPrice, limitText, quantity;
    Ref<Image> image, runeBorder;  // rim: of a single rune
    Ref<Node> soldOut, infoButton;
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    FIELDS(Component, title, badge, oldPrice, limitText, quantity, image, runeBorder, soldOut, infoButton, gifts, buy)
    OPERATIONS(Component, Buy, Explain)

    struct Pack {
        std::shared_ptr<const ShopItemData> row;
        std::string title{}, picture{}, details{};  // without a picture, that of the finest thing in it
        std::string badge{};                        // such as "-30%"
        int boughtCount = -1;                       // shown before the row's limit; below 0 nobody counts
    };
    void Show(const Pack& pack);
    virtual void Buy();
    void Explain();

    static std::string PictureOf(const Gifts& gifts);

protected:
    void Pay(const std::shared_ptr<const ShopItemData>& row);
    Pack m_pack;
};
