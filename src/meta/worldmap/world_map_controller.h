#pragma once
#include "button_map_ui.h"
#include "frame/ss_controller.h"
#include "meta/worldmap_select_map_data.h"
#include "ui/scroll_view.h"

enum class PopupCallbackType;

// The screen "WorldMap", the player's home between two battles: the maps that he has reached and the way into each.
class WorldMapController : public SSController {
public:
    Ref<ScrollView> scroll;
    Ref<Node> btnMapContents0, btnMapContents1;  // the two worlds, with their map buttons
    Ref<Node> otherWorldGo;                      // the way from one to the other, once there is one
    std::vector<Ref<Node>> buttonPlaces;         // of HubHooks::Place
    FIELDS(SSController, scroll, btnMapContents0, btnMapContents1, otherWorldGo, buttonPlaces)
    OPERATIONS(SSController, ShowOtherWorld)

    void OnSet(const std::any& data) override;
    void OnShow() override;
    void OnBackKeyPressed() override;
    void OnClickBtnMap(const ButtonMapUI& button);
    void SelectMap(int id, GameMode mode, DifficultyType difficulty);
    void PlayGame(PopupCallbackType type);
    void ScrollToMapId(int id);
    void ShowOtherWorld() { ShowWorld(btnMapContents0->IsActive()); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowButtons();
    void ReloadBadges(const std::any&);
    Routine IEScroll(int id);
    void SetMapUI();
    void ShowWorld(bool isSecond);
    std::vector<Ref<ButtonMapUI>> m_maps;  // by id
    std::optional<WorldmapSelectMapData> m_selected;
};
