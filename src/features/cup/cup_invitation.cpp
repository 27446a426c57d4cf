#include "cup_invitation.h"

#include "base/settings.h"
#include "features/lessons/tutorial_overlay.h"
#include "features/lessons/tutorial_target.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CupInvitation)

static const HubHooks::Popup invitation(35, CupInvitation::Open);

// Words below it would hide the map that has just been opened.
static void PointAtCup() {
    TutorialOverlay::Remind("WorldMap/Cup", "tutorial/tutorial_select_tournament", "tut_cup_told", "WorldMap/Right");
}

// Nobody has to read a conversation twice: a later visit only brings the hint.
bool CupInvitation::Open() {
    constexpr const char* kHeard = "tut_cup_talk";
    if (!Profile<TutorialData>().CanShowTournamentTutorial()) return false;
    const auto* original = World::Get().templates.Get<CupInvitation>("Tutorial/CupInvitation");
    if (!original || Settings::Get().GetInt(kHeard) != 0) return PointAtCup(), false;
    Settings::Get().SetInt(kHeard, 1);
    ScreenStack::Instance().PopUp(original->talk.at(0), PointAtCup);
    return true;
}

void CupInvitation::PointAtPlay() {
    TutorialData& seen = Profile<TutorialData>();
    if (seen.IsCompleteTournament()) return;
    TutorialOverlay::TurnOn(TutorialTarget::Find("TournamentScene/Play"), "tutorial/tutorial_play_tournament", {},
                            "TournamentScene/Notes");
    seen.SetCompleteTournament();
}
