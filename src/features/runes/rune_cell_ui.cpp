#include "rune_cell_ui.h"

#include "screens/path_utils.h"

REGISTER_COMPONENT(RuneCellUI)

void RuneCellUI::Draw(Node& stone, const Data::RuneItem* item) {
    stone.SetActive(item);
    if (!item) return;
    stone.Find("Icon")->Get<Image>()->sprite = PathUtils::RuneIcon(item->Id);
    stone.Find("Rim")->Get<Image>()->sprite = PathUtils::RuneBg(item->Star);
}

void RuneCellUI::Show(const Data::RuneItem* item) {
    Draw(*rune, item);
    level->SetActive(item && item->Level > 0);
    if (item) number->WritePlain(std::to_string(item->Level));
    worn->SetActive(item && item->HasEquip);
    fresh->SetActive(item && item->IsShowNewRune());
    chosen->SetActive(false), forSale->SetActive(false);
}
