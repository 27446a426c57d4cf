#include "own_videos.h"

#include "screens/screen_stack.h"
#include "video_scene.h"

REGISTER_COMPONENT(OwnVideos)

class FilmService : public AdService {
public:
    bool CanShow(AdsPlacementType placement) const override { return placement != AdsPlacementType::IAP_PROMO; }
    void Show(AdsPlacementType, const Answer& answer) override { ScreenStack::Instance().PopUp(Film{answer}); }
    bool IsRemote() const override { return false; }
};

void OwnVideos::OnCreate() { AdService::current = std::make_unique<FilmService>(); }
