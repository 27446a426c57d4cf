#include "super_fortune_scene.h"

#include "design/design_table.h"
#include "player/days/daily.h"
#include "player/profile.h"

REGISTER_COMPONENT(SuperFortuneScene)

static const DesignTable largeWheel("DailyFortuneDataLoader/supperFortuneGift", Each<SpinItemData>());
const Rows<SpinItemData>& SuperFortuneScene::Fields() const { return largeWheel.All(); }

void SuperFortuneScene::OnEnable() {
    disableBackKey = true;
    back->GetNode().SetActive(false);
}

void SuperFortuneScene::Spin() {
    if (Profile<Daily>().fortune.isSuperSpinWaiting) Turn();
}

void SuperFortuneScene::OnStopped(int field, const SpinItemData& row) {
    spin->interactable = false;
    Give(
        row, [this, field] { m_won.push_back(field), Profile<Daily>().fortune.isSuperSpinWaiting = false; },
        WhileAlive(this, [this] { Close(); }));
}
