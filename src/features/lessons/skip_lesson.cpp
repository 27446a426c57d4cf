#include "skip_lesson.h"

#include "design/texts/localize_utils.h"
#include "player/base_user.h"
#include "player/tutorial_data.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(SkipLesson)

void SkipLesson::Ask() {
    if (Profile<TutorialData>().HasCompletedFirstTutorial()) return;
    PopUpUtils::ShowRequirePopup(LocalizeUtils::GetText("tutorial/tutorial_skip_notify"), [](bool isSure) {
        if (!isSure || Profile<TutorialData>().HasCompletedFirstTutorial()) return;
        Profile<TutorialData>().SetAndSaveSkipMap(0);
        Skipped.RaiseGuarded();
    });
}
