#pragma once
#include "item_picture.h"
#include "screens/screen.h"
#include "ui/text.h"

// One reward, larger than on its card, and in words.
class RewardDetailsScene : public Screen {
public:
    Ref<ItemPicture> picture;
    Ref<Text> title, about;
    FIELDS(Screen, picture, title, about)
    void OnSet(const std::any& data) override;  // a std::shared_ptr<BaseItem>
};
