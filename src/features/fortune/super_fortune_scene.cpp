#include "super_fortune_scene.h"

#include "player/base_user.h"
#include "player/daily.h"

REGISTER_COMPONENT(SuperFortuneScene)

void SuperFortuneScene::OnEnable() {
    FortuneScene::OnEnable();
    DisableBackKey = true;
    back->GetNode().SetActive(false);
}

void SuperFortuneScene::Spin() {
    Fortune& fortune = Profile<Daily>().Fortune;
    if (!fortune.isSuperSpinWaiting) return;
    fortune.isSuperSpinWaiting = false;
    Turn();
}

void SuperFortuneScene::OnStopped(int field, const SpinItemData& row) {
    spin->interactable = false;
    Give(
        row, [this, field] { m_won.push_back(field); }, WhileAlive(this, [this] { Close(); }));
}
