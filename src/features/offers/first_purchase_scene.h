#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/ss_controller.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

// A hero and more for somebody's first money, once.
class FirstPurchaseScene : public SSController {
public:
    Ref<Text> title, heroName, price;
    Ref<Image> hero;
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    FIELDS(SSController, title, heroName, price, hero, gifts, buy)
    OPERATIONS(SSController, Buy)

    void OnSet(const std::any& data) override;
    void Buy();
};
