#include "world_switch.h"

#include "base/local_storage.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "ui/canvas.h"
#include "world_map_controller.h"

REGISTER_COMPONENT(WorldButtonUI)
REGISTER_COMPONENT(WorldSwitch)

static constexpr const char* kWorldKey = "worldmap_select_index";
static constexpr int kLastOfFirstWorld = 19;

// After a restore, show the world that the restored game has reached.
static struct RestoredWorld : Engine::Tracked {
    RestoredWorld() { PlayerProfile::Restored.Add<&RestoredWorld::SelectWorld>(this); }
    void SelectWorld() {
        const bool isInSecond = Profile<Progress>().LastWonMap() >= kLastOfFirstWorld;
        LocalStorage::Get().SetInt(kWorldKey, int(isInSecond ? WorldmapType::Worldmap1 : WorldmapType::Worldmap0));
    }
} restored;

bool WorldButtonUI::Select(bool isSelected) {
    GetNode().SetActive(!isSelected && Profile<Progress>().HasWonMap(kLastOfFirstWorld));
    const bool hasAppeared = isSelected && !std::ranges::all_of(worldNodes, &Node::IsActiveSelf);
    for (Node* part : worldNodes) part->SetActive(isSelected);
    return hasAppeared;
}

void WorldButtonUI::OnClick() {
    WorldMapController& map = *GetNode().GetInParents<WorldMapController>();
    map.worldSwitch->OpenWorldmap(WorldmapType(worldmapType));
    map.ScrollToMapId(map.NewestMap());  // the scroll offset was for the other world
}

void WorldSwitch::OnEnable() {
    const bool isSecondWorldNew =
        Profile<Progress>().HasWonMap(kLastOfFirstWorld) && !Profile<TutorialData>().HasSelectedWorldMap2();
    OpenWorldmap(isSecondWorldNew ? WorldmapType::Worldmap1 : WorldmapType(LocalStorage::Get().GetInt(kWorldKey)));
}

void WorldSwitch::OpenWorldmap(WorldmapType type) {
    if (type != WorldmapType::Worldmap1) type = WorldmapType::Worldmap0;
    bool isOther = false;
    for (WorldButtonUI* button : buttons) isOther |= button->Select(button->worldmapType == int(type));
    if (isOther) {  // keeps the old world on the screen until the new world's pictures are loaded
        Canvas& screen = *GetNode().GetInParents<Canvas>();
        screen.SetEnabled(false);
        screen.SetEnabled(true);
    }
    if (type == WorldmapType::Worldmap1 && Profile<Progress>().HasWonMap(kLastOfFirstWorld))
        Profile<TutorialData>().CompleteSelectWorldMap2();
    LocalStorage::Get().SetInt(kWorldKey, int(type));
}
