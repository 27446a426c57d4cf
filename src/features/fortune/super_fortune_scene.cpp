#include "super_fortune_scene.h"

#include "design/design_table.h"
#include "player/days/daily_state.h"
#include "player/profile.h"

REGISTER_COMPONENT(SuperFortuneScene)

static const DesignTable largeWheel("DailyFortuneDataLoader/supperFortuneGift", EachLine<WheelSegmentData>());
static const WheelCheck largeWheelCheck("SuperFortune", largeWheel);
const Rows<WheelSegmentData>& SuperFortuneScene::Segments() const { return largeWheel.All(); }

void SuperFortuneScene::OnEnable() {
    disableBackKey = true;
    back->GetNode().SetActive(false);
}

void SuperFortuneScene::Spin() {
    if (Profile<DailyState>().fortune.isSuperSpinWaiting) StartWheel();
}

void SuperFortuneScene::OnStopped(int segment, const WheelSegmentData& row) {
    spin->interactable = false;
    GiveReward(
        row,
        [this, segment] {
            m_wonSegments.push_back(segment);
            Profile<DailyState>().fortune.isSuperSpinWaiting = false;
        },
        WhileAlive(this, [this] { Close(); }));
}
