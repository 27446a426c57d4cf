#pragma once
#include "screens/screen_part.h"
#include "ui/button.h"
#include "ui/text.h"

// Sells the Watchman's Pass, which opens the second row of all three tracks.
class LongWatchPassUI : public Component, public ScreenPart {
public:
    Ref<Text> percent, vipPoints, price;
    Ref<Button> buy;
    Ref<Node> owned;
    FIELDS(Component, percent, vipPoints, price, buy, owned)
    OPERATIONS(Component, Buy)

    void Buy();
    void Refresh() override;

protected:
    void OnEnable() override;
};
