#include "achievement_notice.h"

#include "achievements.h"
#include "design/texts/phrases.h"
#include "screens/screen_stack.h"
#include "ui/tween_clips.h"

REGISTER_COMPONENT(AchievementNotice)

void AchievementNotice::Show(const std::string& achievement) {
    static Ref<AchievementNotice> notice;
    std::string text = Phrases::GetText(Achievements::NameKey(achievement));
    if (notice) text = notice->m_first + " +" + std::to_string(++notice->m_moreCount);
    else {
        notice = Instantiate(*World::Get().templates.Get("AchievementNotice"), nullptr).Get<AchievementNotice>();
        notice->m_first = text;
        notice->picture->sprite = Achievements::PictureOf(achievement);
    }
    notice->title->SetText(text);
}

static bool IsMapVisible() {
    ScreenStack& screens = ScreenStack::Instance();
    return screens.IsScreenActive("WorldMap") && !screens.HasPopup() && !screens.IsBusy();
}

Routine AchievementNotice::Passing() {
    for (bool wasRead = false; !wasRead;) {  // stories and offers open a moment after the map, and would cover it
        co_await Until(IsMapVisible);
        const float half = Get<TweenClips>()->Play("pass") / 2;
        co_await RealSeconds(half);
        wasRead = IsMapVisible();  // after a victory the next map opens soon after this
        co_await RealSeconds(half);
    }
    GetNode().Destroy();
}
