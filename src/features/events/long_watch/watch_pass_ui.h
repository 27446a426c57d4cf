#pragma once
#include "ui/button.h"
#include "ui/text.h"

// Sells the Watchman's Pass, which opens the second row of all three tracks.
class WatchPassUI : public Component {
public:
    Ref<Text> percent, favour, price;
    Ref<Button> buy;
    Ref<Node> owned;
    FIELDS(Component, percent, favour, price, buy, owned)
    OPERATIONS(Component, Buy)

    Event<> bought;
    void Buy();

protected:
    void OnEnable() override;

private:
    void Show();
};
