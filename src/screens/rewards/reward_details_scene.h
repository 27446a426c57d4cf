#pragma once
#include "item_picture.h"
#include "screens/screen.h"
#include "ui/text.h"

struct RewardDetails {
    std::shared_ptr<BaseItem> item;
    static constexpr const char* scene = "RewardDetailsScene";
};

// One reward, larger than on its card, and in words.
class RewardDetailsScene : public ScreenWithData<RewardDetails> {
public:
    Ref<ItemPicture> picture;
    Ref<Text> title, about;
    FIELDS(Screen, picture, title, about)
    void OnOpenWith(const RewardDetails& details) override;
};
