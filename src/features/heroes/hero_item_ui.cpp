#include "hero_item_ui.h"

#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "player/heroes/hero_item.h"
#include "player/heroes/hero_skins.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(HeroItemUI)

void HeroItemUI::SetData(HeroItem& item, bool isSelected) {
    SetDataWithoutBadge(&item, isSelected, !item.IsUnlocked());
    imgBadge->SetActive(CountForBadge(item) > 0);
}

void HeroItemUI::SetDataWithoutBadge(const HeroItem* item, bool isSelected, bool isLocked) {
    id = item ? item->id : -1;
    content->SetActive(item);
    isSelectedGo->SetActive(item && isSelected);
    imgLock->SetActive(item && isLocked);
    imgBadge->SetActive(false);
    if (!item) return;
    img->sprite = PictureNames::HeroIcon(id, item->SelectedSkin());
    img->grey = isLocked;
    lbLevel->SetPlainText(std::to_string(item->level));
}

void HeroItemUI::OnClickBtn() {
    if (id >= 0) onSelect.Raise(id);
}

int HeroItemUI::CountForBadge(HeroItem& item) { return item.FreeSkillPoints() + CountNewSkins(item); }

int HeroItemUI::CountNewSkins(HeroItem& item) {
    if (!item.IsUnlocked()) return 0;
    const HeroSkins& owned = item.GetSkins();
    return int(std::ranges::count_if(Tables::heroSkins, [&](const auto& skin) {  // leaves out those of newer versions
        return skin->heroId == item.id && owned.IsNewSkin(skin->skinId);
    }));
}
