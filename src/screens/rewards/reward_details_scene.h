#pragma once
#include "item_picture.h"
#include "screens/screen.h"
#include "ui/text.h"

struct RewardDetails {
    std::shared_ptr<BaseItem> item;
    static constexpr const char* scene = "RewardDetailsScene";
};

// Shows a reward enlarged, with its name and description.
class RewardDetailsScene : public ScreenWithData<RewardDetails> {
public:
    Ref<ItemPicture> picture;
    Ref<Text> title, about;
    FIELDS(Screen, picture, title, about)
    void OnOpenWith(const RewardDetails& details) override;
};
