#include "cup_tutorial.h"

#include "base/local_storage.h"
#include "features/tutorial/tutorial_hint.h"
#include "features/tutorial/tutorial_target.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CupTutorial)

static const HubHooks::AutoPopup invitation(35, CupTutorial::Open);

// Places the hint beside the button, since a hint below the button would cover the map that has just opened.
static void HighlightCupButton() {
    TutorialHint::OpenOnWorldMap("WorldMap/Cup", "tutorial/tutorial_select_tournament", "tut_cup_told",
                                 "WorldMap/Right");
}

// The conversation comes only once. Later visits only show the hint.
bool CupTutorial::Open() {
    constexpr const char* kShownKey = "tut_cup_talk";
    if (!Profile<TutorialData>().CanShowTournamentTutorial()) return false;
    const auto* original = World::Get().templates.Get<CupTutorial>("Tutorial/CupInvitation");
    if (!original || LocalStorage::Get().GetInt(kShownKey) != 0) {
        HighlightCupButton();
        return false;
    }
    LocalStorage::Get().SetInt(kShownKey, 1);
    ScreenStack::Instance().PopUp(original->conversations.at(0), HighlightCupButton);
    return true;
}

void CupTutorial::HighlightPlayButton() {
    TutorialData& seen = Profile<TutorialData>();
    if (seen.HasCompletedTournamentTutorial()) return;
    TutorialHint::Open(TutorialTarget::Find("TournamentScene/Play"), "tutorial/tutorial_play_tournament", {},
                       "TournamentScene/Notes");
    seen.CompleteTournamentTutorial();
}
