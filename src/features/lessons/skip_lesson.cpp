#include "skip_lesson.h"

#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"

REGISTER_COMPONENT(SkipLesson)

void SkipLesson::Ask() {
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) return;
    ++World::Get().clock.pauses;  // else the lesson goes on above the question
    Popups::Ask(Phrases::GetText("tutorial/tutorial_skip_notify"), [](bool isSure) {
        --World::Get().clock.pauses;
        if (!isSure || Profile<TutorialData>().HasCompletedFirstTutorial()) return;
        Profile<TutorialData>().SetAndSaveSkipMap(0);
        Skipped.RaiseGuarded();
    });
}
