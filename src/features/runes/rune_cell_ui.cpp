#include "rune_cell_ui.h"

#include "screens/picture_names.h"

REGISTER_COMPONENT(RuneCellUI)

void RuneCellUI::ShowRune(Node& icon, const RuneItem* item) {
    icon.SetActive(item);
    if (!item) return;
    icon.Find("Icon")->Get<Image>()->sprite = PictureNames::RuneIcon(item->id);
    icon.Find("Rim")->Get<Image>()->sprite = PictureNames::RuneRim(item->star);
    Node* level = icon.Find("Level");
    if (!level) return;
    level->SetActive(item->level > 0);
    level->GetInChildren<Text>()->SetPlainText("+" + std::to_string(item->level));
}

void RuneCellUI::Show(const RuneItem* item) {
    ShowRune(*runeIcon, item);
    equipped->SetActive(item && item->isEquipped);
    newMark->SetActive(item && item->IsNew());
    chosen->SetActive(false);
    forSale->SetActive(false);
}
