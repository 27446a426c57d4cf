#include "rune_cell_ui.h"

#include "screens/picture_names.h"

REGISTER_COMPONENT(RuneCellUI)

void RuneCellUI::ShowRune(Node& stone, const RuneItem* item) {
    stone.SetActive(item);
    if (!item) return;
    stone.Find("Icon")->Get<Image>()->sprite = PictureNames::RuneIcon(item->id);
    stone.Find("Rim")->Get<Image>()->sprite = PictureNames::RuneRim(item->star);
    Node* level = stone.Find("Level");
    if (!level) return;
    level->SetActive(item->level > 0);
    level->GetInChildren<Text>()->SetPlainText(std::to_string(item->level));
}

void RuneCellUI::Show(const RuneItem* item) {
    ShowRune(*runeIcon, item);
    equipped->SetActive(item && item->isEquipped);
    newMark->SetActive(item && item->IsNew());
    chosen->SetActive(false), forSale->SetActive(false);
}
