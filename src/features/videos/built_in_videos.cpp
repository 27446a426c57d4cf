#include "built_in_videos.h"

#include "screens/screen_stack.h"
#include "video_scene.h"

REGISTER_COMPONENT(BuiltInVideos)

class BuiltInAdService : public AdService {
public:
    bool CanShow(AdsPlacementType placement) const override { return placement != AdsPlacementType::IAP_PROMO; }
    void Show(AdsPlacementType, const Callback& callback) override {
        ScreenStack::Instance().PopUp(VideoSceneParams{callback});
    }
    bool IsRemote() const override { return false; }
};

void BuiltInVideos::OnCreate() { AdService::current = std::make_unique<BuiltInAdService>(); }
