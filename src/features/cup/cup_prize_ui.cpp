#include "cup_prize_ui.h"

#include "screens/cells.h"

REGISTER_COMPONENT(CupPrizeUI)

void CupPrizeUI::Show(const std::string& sprite, const std::string& text, const CupGifts& prizes) {
    rank->GetNode().SetActive(!sprite.empty());
    if (!sprite.empty()) rank->sprite = sprite;
    name->SetText(text);
    const auto cells = GetCells<RewardItemUI>(*gifts, *giftCell, prizes.size());
    for (size_t i = 0; i < cells.size(); ++i)
        cells[i]->SetData(BaseItem(prizes[i].id, prizes[i].quantity, prizes[i].type));
}
