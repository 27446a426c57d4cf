#include "ui/image.h"
#include "ui/text.h"
#include "video_ads.h"

// The picture on a button that costs a video. For players who have removed ads, the button says that it is free.
class VideoPriceUI : public Component {
protected:
    void OnEnable() override {
        Get<Image>()->sprite = VideoAds::PriceIcon();
        Text* label = GetNode().Parent()->Find("Label")->Get<Text>();
        if (label->Key() == "button/reward_video_claim") label->ShowKey(VideoAds::PriceKey());
    }
};
REGISTER_COMPONENT(VideoPriceUI)
