#include "built_in_videos.h"

#include "features/offers/sale_bundle_scene.h"
#include "hero_pack_promotion.h"
#include "screens/screen_stack.h"
#include "video_scene.h"

REGISTER_COMPONENT(BuiltInVideos)

class BuiltInAdService : public AdService {
public:
    bool CanShow(AdsPlacementType) const override { return true; }
    void Show(AdsPlacementType placement, const Callback& callback) override {
        if (placement != AdsPlacementType::IAP_PROMO) return ScreenStack::Instance().PopUp(VideoSceneParams{callback});
        ScreenStack::Instance().PopUp(SaleBundleParams{HeroPackPromotion::kRow, "PackForVideoScene"},
                                      [callback] { callback(FINISHED); });
    }
    bool IsRemote() const override { return false; }
};

void BuiltInVideos::OnCreate() { AdService::current = std::make_unique<BuiltInAdService>(); }
