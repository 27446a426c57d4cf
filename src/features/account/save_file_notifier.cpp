#include "base/local_storage.h"
#include "base/start_step.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/section.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

static void Notify(const char* key) { ScreenStack::Instance().PopUp(Message{Phrases::GetText(key)}); }

// Tells the player about problems with the save file, which are otherwise only logged.
static struct SaveFileNotifier : Engine::Tracked {
    void HandleRefused() { Notify("popup/save_refused"); }
} notifier;

// Runs after the texts have been loaded. A write may have failed before.
static const StartStep refusalListener(950, "saved game", [] {
    LocalStorage::WriteFailed.Set<&SaveFileNotifier::HandleRefused>(&notifier);
    if (LocalStorage::Get().HasWriteFailed()) notifier.HandleRefused();
});

static const HubHooks::AutoPopup repairNotice(1, [] {
    static bool isDamagedFileReported = false;
    const bool isFileDamaged = !LocalStorage::Get().DamagedFile().empty() && !isDamagedFileReported;
    const bool isSectionRepaired = std::exchange(Section::wasRepaired, false);
    const bool wasLost = LocalStorage::Get().Has("save_lost");
    if (!isFileDamaged && !isSectionRepaired && !wasLost) return false;
    isDamagedFileReported |= isFileDamaged;
    Notify(wasLost ? "popup/save_lost" : "popup/save_repaired");
    if (wasLost) LocalStorage::Get().Delete("save_lost");
    return true;
});
