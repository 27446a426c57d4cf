#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/text.h"

// What is in the bag of the first week. Its button buys the bag, and empties it from then on.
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
