#include "news_feed.h"

#include "base/local_storage.h"
#include "design/texts/phrases.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "player/tutorial_data.h"

static constexpr const char* kReadLengthKey = "count_newsfeed_check";

int NewsFeed::Length() { return int(Phrases::GetText("news_feed/news_feed").size()); }

// Returns false for new players, to whom the whole game is new.
bool NewsFeed::MarkRead() {
    const int length = Length();
    if (length == 0 || length == LocalStorage::Get().GetInt(kReadLengthKey)) return false;
    LocalStorage::Get().SetInt(kReadLengthKey, length);
    return Profile<TutorialData>().HasCompletedFirstTutorial();
}

// A translation differs in length, but is not news.
static struct LanguageListener : Engine::Tracked {
    LanguageListener() { PlayerSettings::LanguageChanged.Add<&LanguageListener::UpdateReadLength>(this); }
    void UpdateReadLength() { LocalStorage::Get().SetInt(kReadLengthKey, NewsFeed::Length()); }
} languageListener;
