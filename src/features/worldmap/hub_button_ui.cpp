#include "hub_button_ui.h"

#include "base/local_storage.h"
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "world_map_controller.h"

REGISTER_COMPONENT(HubButtonUI)

bool HubButtonUI::IsLocked() const { return requiredMap > 0 && !Profile<Progress>().HasWonMap(requiredMap - 1); }

static std::string SeenKey(const std::string& scene) { return "Opened " + scene; }
void HubButtonUI::SetSeen(const std::string& scene) { LocalStorage::Get().SetInt(SeenKey(scene), 1); }

// Buttons that the first visit to the map already shows are never marked as new.
bool HubButtonUI::IsNew() const {
    return requiredMap > 1 && Profile<Progress>().LastWonMap() == requiredMap - 1 &&
           LocalStorage::Get().GetInt(SeenKey(scene)) == 0;
}

void HubButtonUI::OnEnable() {
    if (newGo) newGo->SetActive(IsNew());
}

void HubButtonUI::Open() {
    if (IsLocked()) return Popups::Notify(Phrases::GetText("social/require_pass_map", {requiredMap}));
    if (IsNew()) SetSeen(scene);
    if (!isPopup) return ScreenStack::Instance().AddScreen(Target());
    // The player may have claimed something in the popup, so update the badges.
    const Ref<WorldMapController> map = GetNode().GetInParents<WorldMapController>();
    ScreenStack::Instance().PopUp(Target(), [map] {
        if (map) map->ShowButtons();
    });
}
