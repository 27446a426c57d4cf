#include "worldmap_theme_controller.h"

#include "base/settings.h"
#include "player/base_user.h"
#include "player/progress.h"
#include "player/tutorial_data.h"

REGISTER_COMPONENT(WorldmapSelectThemeUI)
REGISTER_COMPONENT(WorldmapThemeController)

static constexpr const char* kStored = "worldmap_select_index";
static constexpr int kLastOfFirstWorld = 19;

// A restored game goes on in its own world, not in that of the game before it.
static struct RestoredWorld : Engine::Tracked {
    RestoredWorld() { BaseUser::Restored.Add<&RestoredWorld::Choose>(this); }
    void Choose() {
        const bool isInSecond = Profile<Progress>().GetMapIdCurrent() >= kLastOfFirstWorld;
        Settings::Get().SetInt(kStored, int(isInSecond ? WorldmapType::Worldmap1 : WorldmapType::Worldmap0));
    }
} restored;

void WorldmapSelectThemeUI::Select(bool isSelected) {
    GetNode().SetActive(!isSelected && Profile<Progress>().CheckUnlockMap(kLastOfFirstWorld));
    for (Node* part : worldmapGo) part->SetActive(isSelected);
}

void WorldmapSelectThemeUI::OnClick() {
    GetNode().GetInParents<WorldmapThemeController>()->OpenWorldmap(WorldmapType(worldmapType));
}

void WorldmapThemeController::OnEnable() {
    const bool isMoving =
        Profile<Progress>().CheckUnlockMap(kLastOfFirstWorld) && !Profile<TutorialData>().IsCompleteSelectWorldmap2();
    if (isMoving) OpenWorldmap(WorldmapType::Worldmap1);
    else if (m_opened == WorldmapType::None) OpenWorldmap(WorldmapType(Settings::Get().GetInt(kStored)));
}

void WorldmapThemeController::OpenWorldmap(WorldmapType type) {
    if (type != WorldmapType::Worldmap1) type = WorldmapType::Worldmap0;
    m_opened = type;
    for (WorldmapSelectThemeUI* button : btns) button->Select(button->worldmapType == int(type));
    if (type == WorldmapType::Worldmap1 && Profile<Progress>().CheckUnlockMap(kLastOfFirstWorld))
        Profile<TutorialData>().SetCompleteWorldmap1();
    Settings::Get().SetInt(kStored, int(type));
}
