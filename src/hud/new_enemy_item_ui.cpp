#include "new_enemy_item_ui.h"

#include "base/sound/sound_manager.h"
#include "battle_hud.h"
#include "screens/screen_stack.h"
#include "unit_picture.h"

REGISTER_COMPONENT(NewEnemyItemUI)

void NewEnemyItemUI::SetData(int enemyId, const OnHide& onHide) {
    constexpr float kSeconds = 60;
    m_enemyId = enemyId;
    m_onHide = onHide;
    enemyIcon->sprite = PictureOfEnemy(enemyId) + "@round";
    GetNode().SetActive(true);
    SoundManager::PlayUISound(UiSound::POPUP_OPEN);
    Invoke<&NewEnemyItemUI::Expire>(kSeconds);
    Ui::Get().tweens.Scale(GetNode(), 0.9f, 0.5f).From(1).Repeat(0, true);
}

void NewEnemyItemUI::OnClickBtn() {
    if (!ScreenStack::Instance().IsScreenOpen("NewEnemyScene")) Hide(true);
}

// The player may be about to tap this notice. It stays while a panel is open or the player chooses a place. After the
// notice has disappeared, the button under it ignores taps for a moment.
void NewEnemyItemUI::Expire() {
    if (BattleHud::Instance && BattleHud::Instance->UIState() != UI_STATE::FREE)
        return Invoke<&NewEnemyItemUI::Expire>(1);
    const Vec2 middle = Layout::FrameOf(GetNode()).Middle();
    Hide(false);
    const Node* hit = Ui::Get().FindNodeAt(middle);
    if (Touchable* below = hit ? hit->GetInParents<Touchable>() : nullptr) Ui::Get().input.IgnoreBriefly(*below);
}

void NewEnemyItemUI::Hide(bool opensDetails) {
    CancelInvoke();
    Ui::Get().tweens.Stop(GetNode());
    GetNode().SetActive(false);
    if (m_onHide) m_onHide(opensDetails, m_enemyId);
}
