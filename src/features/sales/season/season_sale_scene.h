#pragma once
#include "features/events/live_event_scene.h"
#include "features/sales/sale_card_ui.h"

enum class SeasonSale { FLASH, BLACK_FRIDAY };
ENUM_NAMES(SeasonSale, FLASH, BLACK_FRIDAY)

// A seasonal sale: one featured pack with a large picture, and a list of heroes, skins and other goods.
class SeasonSaleScene : public LiveEventScene {
public:
    SeasonSale sale = SeasonSale::FLASH;
    Ref<SaleCardUI> featuredCard;
    std::string featuredPicture;
    Ref<Node> cardList, card;  // card: a template with a SaleCardUI
    FIELDS(LiveEventScene, sale, featuredCard, featuredPicture, cardList, card)
    OPERATIONS(LiveEventScene, Explain)
    void Explain() override;

protected:
    LiveEventData& Data() const override;
    void Show() override;

private:
    struct Sale;
    const Sale& CurrentSale() const;
};
