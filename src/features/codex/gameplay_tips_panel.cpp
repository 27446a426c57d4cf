#include "gameplay_tips_panel.h"

#include "gameplay_tip_item_ui.h"

REGISTER_COMPONENT(GameplayTipItemUI)
REGISTER_COMPONENT(GameplayTipsPanel)

void GameplayTipsPanel::OnSelectTip(int place) {
    const auto& rows = tips->GetNode().Children();
    if (size_t(place) >= rows.size()) return;
    const GameplayTipItemUI& tip = *rows[size_t(place)]->Get<GameplayTipItemUI>();
    tipNameLb->ShowKey("tips/tip_name_" + std::to_string(tip.index));
    tipLb->ShowKey("tips/tip_description_" + std::to_string(tip.index));
    tipImg->sprite = tip.sprite;
}
