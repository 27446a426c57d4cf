#include "base/app_events.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "social_gifts.h"

static bool IsAnyOffered() {
    using enum SocialAction;
    return SocialGifts::IsOffered(SHARE) || SocialGifts::IsOffered(LIKE) || SocialGifts::IsOffered(JOIN);
}
static const HubHooks::Button friendsButton(80, HubHooks::RIGHT, "WorldMap/Friends", IsAnyOffered);
static const HubHooks::Badge badge(BadgeType::Social, SocialGifts::CountWaiting);

// Gifts for bringing friends to the game. The panel is as high as its rows need.
class FriendsScene : public Screen {
public:
    Ref<Rect> panel;
    Ref<Node> rows;
    Ref<TimeRemainUI> untilNext;  // until messages to friends bring gifts again
    FIELDS(Screen, panel, rows, untilNext)
    void Refresh() override {
        constexpr float kFrame = 180;
        panel->size.y = kFrame + Layout::SizeOf(*rows, panel->size).y;
        untilNext->StartCountdown(Profile<DailyState>().SecondsToNextDay(), untilNext->key.name, "");
    }
    void OnShow() override { SocialGifts::GiveWaiting(); }

protected:
    void OnCreate() override { AppEvents::focus.Add<&FriendsScene::OnFocus>(this); }

private:
    void OnFocus(bool isGained) {  // the player may be back from the game's page
        if (isGained) SocialGifts::GiveWaiting();
    }
};
REGISTER_COMPONENT(FriendsScene)

// The screen's button in the settings. Hidden if there is nothing on the screen.
class FriendsButton : public Component {
protected:
    void OnEnable() override { GetNode().SetActive(IsAnyOffered()); }
};
REGISTER_COMPONENT(FriendsButton)
