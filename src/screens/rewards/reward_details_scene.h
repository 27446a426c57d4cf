#pragma once
#include "item_picture.h"
#include "screens/ss_controller.h"
#include "ui/text.h"

// One reward, larger than on its card, and in words.
class RewardDetailsScene : public SSController {
public:
    Ref<ItemPicture> picture;
    Ref<Text> title, about;
    FIELDS(SSController, picture, title, about)
    void OnSet(const std::any& data) override;  // a std::shared_ptr<BaseItem>
};
