#include "hero_button_ui.h"

#include "design/texts/phrases.h"
#include "features/heroes/hero_scene_params.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "select_hero_scene.h"
#include "ui/button.h"

REGISTER_COMPONENT(HeroButtonUI)

void HeroButtonUI::Refresh() {
    const HeroItem* item = Profile<Progress>().GetHeroItem(id);
    const bool isOwned = item && item->IsUnlocked();
    img->sprite = PictureNames::HeroIcon(id, Profile<Progress>().GetSelectedSkin(id));
    img->grey = !isOwned;
    lbLevel->SetPlainText(item ? std::to_string(item->level) : "");
    lockGo->SetActive(!isOwned);
    Get<Button>()->sound = isOwned ? "CLICK" : "POPUP_OPEN";  // a locked hero's tap opens a question
}

void HeroButtonUI::OnClick() {
    auto& scene = *GetNode().GetInParents<SelectHeroScene>();
    if (!Profile<Progress>().IsHeroUnlocked(id)) {
        // Afterwards, the team choice opens again, unless the player has gone to a different screen.
        const auto reopenChoice = [choice = scene.CurrentChoice(),
                                   from = ScreenStack::Instance().VisibleScreens().front()] {
            if (from && from->IsActive()) ScreenStack::Instance().PopUp(choice);
        };
        const auto answer = WhileAlive(&scene, [&scene, hero = id, reopenChoice](bool isYes) {
            if (!isYes) return;
            scene.Close();
            ScreenStack::Instance().AddScreen(HeroSceneParams{hero}, reopenChoice);
        });
        Popups::Ask(Phrases::GetText("popup/require_goto_unlock_hero"), answer);
    } else if (TeamSlotUI* slot = teamSlot) {
        slot->Deselect();
    } else {
        scene.AddHero(*this);
    }
}
