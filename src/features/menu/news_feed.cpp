#include "news_feed.h"

#include "base/settings.h"
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/setting.h"
#include "player/tutorial_data.h"

static constexpr const char* kSeen = "count_newsfeed_check";

int NewsFeed::Length() { return int(Phrases::GetText("news_feed/news_feed").size()); }

// To a new player all is new.
bool NewsFeed::TakeNew() {
    const int length = Length();
    if (length == 0 || length == Settings::Get().GetInt(kSeen)) return false;
    Settings::Get().SetInt(kSeen, length);
    return Profile<TutorialData>().HasCompletedFirstTutorial();
}

// The same in another language is no news.
static struct Translated : Engine::Tracked {
    Translated() { Setting::LanguageChanged.Add<&Translated::Keep>(this); }
    void Keep() { Settings::Get().SetInt(kSeen, NewsFeed::Length()); }
} translated;
