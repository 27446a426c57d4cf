#pragma once
#include "battle/battle_result.h"
#include "battle/battle_setup.h"
#include "hud/world_map_params.h"
#include "map_button_ui.h"
#include "screens/screen.h"
#include "side_map_reveal.h"
#include "world_switch.h"

class Dropdown;

// The screen "WorldMap", where the player is between two battles. It shows the maps and what features have added (see
// HubHooks). After a victory that unlocks a map, that map opens by itself. A new player's first battle starts without a
// choice of heroes.
class WorldMapController : public ScreenWithData<WorldMapParams> {
public:
    Ref<ScrollView> scroll;
    Ref<Node> firstWorld, secondWorld;  // the parents of each world's map buttons
    Ref<Node> startHereGo;              // a mark beside the first map until it has been won
    Ref<WorldSwitch> worldSwitch;
    std::vector<Ref<Node>> buttonAreas;  // by HubHooks::ButtonArea
    FIELDS(Screen, scroll, firstWorld, secondWorld, startHereGo, worldSwitch, buttonAreas)
    OPERATIONS(Screen, OnClickBtnSetting)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const WorldMapParams& params) override;
    void OnShow() override;
    void OnBackKeyPressed() override;
    void Refresh() override;
    void OnClickBtnMap(const MapButtonUI& button);
    void OnClickBtnSetting();
    void SelectMap(const MapSelection& wanted);
    void PlayGame(const BattleSetup& battle);
    void ScrollToMapId(int id);
    int NewestMap() const;  // the last unlocked map of the visible world; -1: none
    void ReloadWorldMap();
    void ShowButtons();  // the buttons of all features, with their badges

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void RefreshAll();
    void HandleRestored();
    void ShowMaps();
    void ShowVictory(const BattleResult& battle);
    bool IsInFront() const;
    bool IsUnscrolled() const;           // in front, and the player has not scrolled the map
    Dropdown* FindOpenDropdown() const;  // null: all are closed
    Routine Revealing();
    Routine OpeningNextMap();
    Routine OpeningDailyPopups();
    Routine OpeningLatePopup();
    bool OpenDuePopup();  // the first that is due; false if there is none
    void HandleSelectMap(const MapSelection& selected);
    static std::vector<std::string> Buttons();
    std::vector<Ref<MapButtonUI>> m_maps;  // by id
    std::vector<std::string> m_buttons;    // names of the buttons shown now
    std::optional<MapSelection> m_selected;
    std::string m_pendingScreen;               // opens as soon as the map is shown
    Vec2 m_initialOffset;                      // scroll offset before the player moves the map
    bool m_hasNewStars = false;                // the last victory has won stars that are not shown yet
    int m_unlockedMap = -1;                    // unlocked by the last victory, but not opened yet; -1: none
    bool m_isPopupOpen = false;                // a popup has opened by itself; OpeningNextMap runs after it
    bool m_awaitsServer = false;               // no popup was due yet, but the server's answer may bring one
    static inline int64_t s_lastPopupDay = 0;  // the last day on which daily popups could open
};
