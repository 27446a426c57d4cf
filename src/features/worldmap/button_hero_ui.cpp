#include "button_hero_ui.h"

#include "design/texts/phrases.h"
#include "features/heroes/hero_visit.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "select_hero_scene.h"

REGISTER_COMPONENT(ButtonHeroUI)

void ButtonHeroUI::Refresh() {
    const HeroItem* item = Profile<Progress>().GetHeroItem(id);
    const bool isOwned = item && item->IsUnlock();
    img->sprite = PictureNames::HeroIcon(id, Profile<Progress>().GetHeroSkinSelectedId(id));
    img->grey = !isOwned;
    lbLevel->WritePlain(item ? std::to_string(item->level) : "");
    lockGo->SetActive(!isOwned);
}

void ButtonHeroUI::OnClick() {
    auto& scene = *GetNode().GetInParents<SelectHeroScene>();
    if (!Profile<Progress>().CheckUnlockHero(id)) {
        // Whoever then leaves the room for another place than he came from has changed his mind.
        const auto goOn = [choice = scene.Choice(), from = ScreenStack::Instance().Seen().front()] {
            if (from && from->IsActive()) ScreenStack::Instance().PopUp(choice);
        };
        const auto answer = WhileAlive(&scene, [&scene, hero = id, goOn](bool isYes) {
            if (!isYes) return;
            scene.Close();
            ScreenStack::Instance().AddScreen(HeroVisit{hero}, goOn);
        });
        Popups::Ask(Phrases::GetText("popup/require_goto_unlock_hero"), answer);
    } else if (ButtonSelectHeroUI* place = btnSelected) {
        place->Deselect();
    } else {
        scene.ClickBtnHero(*this);
    }
}
