#include "new_enemy_item_ui.h"

#include "battle_hud.h"
#include "screens/screen_stack.h"
#include "ui/image.h"
#include "unit_picture.h"

REGISTER_COMPONENT(NewEnemyItemUI)

void NewEnemyItemUI::SetData(int enemyId, const OnHide& onHide) {
    constexpr float kSeconds = 60;
    m_enemyId = enemyId;
    m_onHide = onHide;
    enemyIcon->sprite = PictureOfEnemy(enemyId) + "@round";
    GetNode().SetActive(true);
    Invoke<&NewEnemyItemUI::Expire>(kSeconds);
    Ui::Get().tweens.Scale(GetNode(), 0.9f, 0.5f).From(1).Repeat(0, true);
}

void NewEnemyItemUI::OnClickBtn() {
    if (!ScreenStack::Instance().IsSceneInAnyStack("NewEnemyScene")) Hide(true);
}

// Not while the next tap on the map does something: one that is on its way here would do it.
void NewEnemyItemUI::Expire() {
    if (BattleHud::Instance && BattleHud::Instance->MyUIState() != UI_STATE::FREE) Invoke<&NewEnemyItemUI::Expire>(1);
    else Hide(false);
}

void NewEnemyItemUI::Hide(bool isShowPopup) {
    CancelInvoke();
    Ui::Get().tweens.Stop(GetNode());
    GetNode().SetActive(false);
    if (m_onHide) m_onHide(isShowPopup, m_enemyId);
}
