#include "base/build_settings.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/social_data.h"

// Developer tool on the friends screen, only in test builds: all gifts can be had again.
class SocialGiftCheats : public Component {
public:
    OPERATIONS(Component, Reset)

    void Reset() {
        Profile<SocialData>().InitData();
        Profile<SocialData>().SaveSoon();
        Profile<DailyState>().social.InitData();
        Profile<DailyState>().SaveSoon();
    }

protected:
    void OnCreate() override { GetNode().SetActive(BuildSettings::Instance().isTest); }
};
REGISTER_COMPONENT(SocialGiftCheats)
