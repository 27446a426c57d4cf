#include "gameplay_tips_panel.h"

#include "gameplay_tip_item_ui.h"

REGISTER_COMPONENT(GameplayTipItemUI)
REGISTER_COMPONENT(GameplayTipsPanel)

void GameplayTipsPanel::OnSelectTip(int index) {
    const auto& rows = tips->GetNode().Children();
    if (size_t(index) >= rows.size()) return;
    const GameplayTipItemUI& tip = *rows[size_t(index)]->Get<GameplayTipItemUI>();
    tipNameLb->ShowKey("tips/tip_name_" + std::to_string(tip.index));
    tipLb->ShowKey("tips/tip_description_" + std::to_string(tip.index));
    tipImg->sprite = tip.sprite;
}
