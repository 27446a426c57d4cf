#include "base/settings.h"
#include "base/start_step.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/section.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

static void Tell(const char* key) { ScreenStack::Instance().PopUp(Message{Phrases::GetText(key)}); }

// What has happened to the saved game is told, not only logged.
static struct SavedGameNews : Engine::Tracked {
    void HandleRefused() { Tell("popup/save_refused"); }
} news;

// Nobody can be told before there are texts.
static const StartStep listening(950, "saved game", [] {
    Settings::Refused.Set<&SavedGameNews::HandleRefused>(&news);
    if (Settings::Get().IsRefused()) news.HandleRefused();
});

static const HubHooks::Popup repaired(1, [] {
    static bool isFileTold = false;  // the whole file, not one document
    const bool isFileNews = !Settings::Get().SetAside().empty() && !std::exchange(isFileTold, true);
    const bool wasLost = Settings::Get().Has("save_lost");
    if (!std::exchange(Section::wasRepaired, false) && !isFileNews && !wasLost) return false;
    Tell(wasLost ? "popup/save_lost" : "popup/save_repaired");
    if (wasLost) Settings::Get().Delete("save_lost");
    return true;
});
