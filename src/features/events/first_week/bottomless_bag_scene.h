#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/text.h"

// The contents of the bag of the first week. The button buys the bag, and afterwards takes everything out.
class BottomlessBagScene : public Screen {
public:
    Ref<ListItemViewUI> gifts;
    Ref<Text> description, label;
    Ref<Button> take;
    FIELDS(Screen, gifts, description, label, take)
    OPERATIONS(Screen, Take)

    void Refresh() override;
    void Take();
};
