#include "hero_item_ui.h"

#include "player/heroes/hero_item.h"
#include "player/heroes/hero_skin.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(HeroItemUI)

void HeroItemUI::SetData(HeroItem& item, bool isSelected) {
    SetSelectData(&item, isSelected, !item.IsUnlock());
    imgBadge->SetActive(CountNews(item) > 0);
}

void HeroItemUI::SetSelectData(const HeroItem* item, bool isSelected, bool isLocked) {
    id = item ? item->id : -1;
    hero->SetActive(item);
    isSelectedGo->SetActive(item && isSelected);
    imgLock->SetActive(item && isLocked);
    imgBadge->SetActive(false);
    if (!item) return;
    img->sprite = PictureNames::HeroIcon(id, item->GetSkinSelectedId());
    img->grey = isLocked;
    lbLevel->WritePlain(std::to_string(item->level));
}

void HeroItemUI::OnClickBtn() {
    if (id >= 0) onSelect.Raise(id);
}

int HeroItemUI::CountNews(HeroItem& item) { return item.FreeSkillPoints() + CountNewClothes(item); }

int HeroItemUI::CountNewClothes(HeroItem& item) { return item.IsUnlock() ? item.GetAllSkin().GetCountNewSkin() : 0; }
