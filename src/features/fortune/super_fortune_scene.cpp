#include "super_fortune_scene.h"

#include "player/base_user.h"
#include "player/days/daily.h"

REGISTER_COMPONENT(SuperFortuneScene)

void SuperFortuneScene::OnEnable() {
    FortuneScene::OnEnable();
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
