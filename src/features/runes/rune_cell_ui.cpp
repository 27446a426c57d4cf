#include "rune_cell_ui.h"

#include "screens/picture_names.h"

REGISTER_COMPONENT(RuneCellUI)

void RuneCellUI::Draw(Node& stone, const RuneItem* item) {
    stone.SetActive(item);
    if (!item) return;
    stone.Find("Icon")->Get<Image>()->sprite = PictureNames::RuneIcon(item->id);
    stone.Find("Rim")->Get<Image>()->sprite = PictureNames::RuneRim(item->star);
    Node* level = stone.Find("Level");
    if (!level) return;
    level->SetActive(item->level > 0);
    level->GetInChildren<Text>()->WritePlain(std::to_string(item->level));
}

void RuneCellUI::Show(const RuneItem* item) {
    Draw(*rune, item);
    worn->SetActive(item && item->hasEquip);
    fresh->SetActive(item && item->IsShowNewRune());
    chosen->SetActive(false), forSale->SetActive(false);
}
