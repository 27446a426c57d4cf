#pragma once
#include "features/worldmap/hub_button_ui.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// Sells a cheap pack with a hero, once, to players who lack the hero. They may have paid for other packs before.
class FirstPurchaseScene : public Screen {
public:
    Ref<Text> title, heroName, price;
    Ref<Image> hero;
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    FIELDS(Screen, title, heroName, price, hero, gifts, buy)
    OPERATIONS(Screen, Buy)

    void OnOpen() override;
    void Buy();
};

// Opens FirstPurchaseScene. Has the name of the pack that the server has chosen.
class FirstPurchaseButtonUI : public HubButtonUI {
public:
    Ref<Text> title;
    FIELDS(HubButtonUI, title)

protected:
    void OnEnable() override;
};
