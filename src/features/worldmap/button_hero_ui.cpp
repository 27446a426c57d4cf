#include "button_hero_ui.h"

#include "design/texts/localize_utils.h"
#include "player/base_user.h"
#include "player/info.h"
#include "screens/path_utils.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"
#include "select_hero_scene.h"

REGISTER_COMPONENT(ButtonHeroUI)

void ButtonHeroUI::SetData(int hero) {
    id = hero;
    btnSelected = nullptr;
    const HeroItem* item = Profile<Info>().GetHeroItem(hero);
    const bool isOwned = item && item->IsUnlock();
    img->sprite = PathUtils::HeroIcon(hero, Profile<Info>().GetHeroSkinSelectedId(hero));
    img->grey = !isOwned;
    lbLevel->WritePlain(item ? std::to_string(item->Level) : "");
    lockGo->SetActive(!isOwned);
    checkGo->SetActive(false);
}

void ButtonHeroUI::OnClick() {
    if (!Profile<Info>().CheckUnlockHero(id)) {
        PopUpUtils::ShowRequirePopup(LocalizeUtils::GetText("popup/require_goto_unlock_hero"), [hero = id](bool isYes) {
            if (!isYes) return;
            SSSceneManager::Instance().Close();
            SSSceneManager::Instance().AddScreen("HeroScene", hero);
        });
    } else if (ButtonSelectHeroUI* place = btnSelected) {
        place->Deselect();
    } else {
        GetNode().GetInParents<SelectHeroScene>()->ClickBtnHero(*this);
    }
}
