#pragma once
#include "offer_expiry.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/button.h"
#include "ui/image.h"

// The crystal mine's picture and stats at one level.
class MineLevelUI : public Component {
public:
    Ref<Image> image;
    Ref<Text> level, rate, capacity;
    FIELDS(Component, image, level, rate, capacity)
    void Show(int shown);
};

// Sells several levels of the crystal mine at once: shows the current level and the offered one.
class MineRushScene : public Screen {
public:
    Ref<TimeRemainUI> clock;
    Ref<MineLevelUI> currentLevel, offeredLevel;
    Ref<ListItemViewUI> gifts;  // in addition to the levels
    Ref<Button> buy;
    Ref<Text> price;
    FIELDS(Screen, clock, currentLevel, offeredLevel, gifts, buy, price)
    OPERATIONS(Screen, Buy)

    void Refresh() override;
    std::string ExpiredMessage() const override;
    void Buy();

private:
    OfferExpiry m_expiry{true};
};
