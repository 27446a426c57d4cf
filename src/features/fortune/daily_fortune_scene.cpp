#include "daily_fortune_scene.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/remote_values.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"
#include "screens/video_ads.h"

REGISTER_COMPONENT(DailyFortuneScene)

static FortuneWheelState& Data() { return Profile<DailyState>().fortune; }

static const ItemIcon clover(ItemType::DAILY_FORTUNE_CO4LA, "Icons/items/clover");
static const ItemIcon ticket(ItemType::SUPER_FORTUNE, "Icons/items/super_wheel_ticket");
static bool IsOffered() { return RemoteValues::Instance().GetBoolValue("enable_daily_fortune"); }
static const HubHooks::Button wheelButton(19, HubHooks::RIGHT, "WorldMap/Wheel", IsOffered);
static const HubHooks::Badge badge(BadgeType::DailyFortune, [] { return int(IsOffered() && !Data().isFreeSpinUsed); });

const std::vector<int>& DailyFortuneScene::WonSegments() const { return Data().wonToday; }

static const DesignTable dailyWheel("DailyFortuneDataLoader/dailyFortuneGift", EachLine<WheelSegmentData>());
static const WheelCheck dailyWheelCheck("DailyFortune", dailyWheel);
const Rows<WheelSegmentData>& DailyFortuneScene::Segments() const { return dailyWheel.All(); }

// If the game ended before the spin of the large wheel, that spin comes first.
void DailyFortuneScene::OnShow() {
    if (!GameClock::Instance().IsSynced()) {  // the wheel changes every day, by the server's time
        Close();
        return RunWithServerTime([] { ScreenStack::Instance().AddScreen("DailyFortune"); });
    }
    if (Data().isSuperSpinWaiting) ScreenStack::Instance().AddScreen("SuperFortune");
    else FortuneScene::OnShow();
}

void DailyFortuneScene::ShowWheel() {
    FortuneScene::ShowWheel();
    const FortuneWheelState& fortune = Data();
    wheel->JumpTo(fortune.lastSegment);
    spin->GetNode().SetActive(!fortune.isFreeSpinUsed);
    spinForVideo->GetNode().SetActive(fortune.isFreeSpinUsed);
    spinForVideo->interactable = VideoAds::CanShow(AdsPlacementType::DAILY_FORTUNE_SPIN);
    videosLeft->SetPlainText(Profile<AdsData>().RemainingTodayText(AdsPlacementType::DAILY_FORTUNE_SPIN));
    untilNext->StartCountdown(Profile<DailyState>().SecondsToNextDay());
}

void DailyFortuneScene::Spin() {
    if (IsTurning()) return;
    RunWithServerTime(WhileAlive(this, [this] {
        ShowWheel();  // the day may have just changed
        if (Data().isFreeSpinUsed) return;
        Data().isFreeSpinUsed = true;
        StartWheel();
    }));
}

void DailyFortuneScene::SpinForVideo() {
    VideoAds::Show(AdsPlacementType::DAILY_FORTUNE_SPIN, [scene = Ref<DailyFortuneScene>(this)](bool isWatched) {
        if (!isWatched) return;
        if (scene && !scene->IsTurning()) {
            scene->spinForVideo->interactable = false;
            return scene->StartWheel();
        }
        Data().isFreeSpinUsed = false;  // keeps the spin for later
        Profile<DailyState>().SaveSoon();
    });
}

void DailyFortuneScene::OnStopped(int segment, const WheelSegmentData& row) {
    Data().lastSegment = segment;
    if (row.ItemType() != ItemType::SUPER_FORTUNE)
        return GiveReward(row, [segment] { Data().wonToday.push_back(segment); });
    Data().isSuperSpinWaiting = true;
    Data().targetSegment = -1;
    Profile<DailyState>().SaveSoon();
    Popups::ShowGifts(row.GetGift(), [] { ScreenStack::Instance().AddScreen("SuperFortune"); });
}
