#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen_part.h"
#include "ui/button.h"
#include "ui/text.h"

// Sells the Elite Order, the event's pass, which opens the second row of gifts.
class EliteOrderUI : public Component, public ScreenPart {
public:
    Ref<ListItemViewUI> gifts;
    Ref<Text> giftText, price;
    Ref<Button> buy;
    Ref<Node> owned;
    FIELDS(Component, gifts, giftText, price, buy, owned)
    OPERATIONS(Component, Buy)

    void Buy();
    void Refresh() override;
};
