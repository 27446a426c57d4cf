#include "button_hero_ui.h"

#include "profile/base_user.h"
#include "profile/info.h"
#include "select_hero_scene.h"
#include "ui_common/localize_utils.h"
#include "ui_common/pop_up_utils.h"

REGISTER_COMPONENT(ButtonHeroUI)

void ButtonHeroUI::SetData(int hero, const std::string& face) {
    id = hero;
    btnSelected = nullptr;
    const HeroItem* item = Profile<Info>().GetHeroItem(hero);
    const bool isOwned = item && item->IsUnlock();
    img->sprite = face;
    img->grey = !isOwned;
    lbLevel->WritePlain(item ? std::to_string(item->Level) : "");
    lockGo->SetActive(!isOwned);
    checkGo->SetActive(false);
}

void ButtonHeroUI::OnClick() {
    if (!Profile<Info>().CheckUnlockHero(id))
        return PopUpUtils::ShowNotifyPopup(
            LocalizeUtils::GetText("popup/unlock_hero_notice", {LocalizeUtils::GetText("hero/hero_name" + std::to_string(id))}));
    if (ButtonSelectHeroUI* place = btnSelected) place->Deselect();
    else GetNode().GetInParents<SelectHeroScene>()->ClickBtnHero(*this);
}
