#include "skip_tutorial_button.h"

#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"

REGISTER_COMPONENT(SkipTutorialButton)

void SkipTutorialButton::Ask() {
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) return;
    Popups::Ask(Phrases::GetText("tutorial/tutorial_skip_notify"), [](bool isSure) {
        if (!isSure || Profile<TutorialData>().HasCompletedFirstTutorial()) return;
        Profile<TutorialData>().SkipMap(0);
        Skipped.RaiseGuarded();
    });
}
