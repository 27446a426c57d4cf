#pragma once
#include "battle/battle_result.h"
#include "battle/battle_setup.h"
#include "hud/world_map_params.h"
#include "map_button_ui.h"
#include "screens/screen.h"
#include "side_map_reveal.h"
#include "world_switch.h"

class Dropdown;

// The screen "WorldMap", the player's home between two battles: the maps, the way into each, and what features have
// put beside them (see HubHooks).
// A victory that opens a map leads on to it. A newcomer's first battle begins without a question.
class WorldMapController : public ScreenWithData<WorldMapParams> {
public:
    Ref<ScrollView> scroll;
    Ref<Node> firstWorld, secondWorld;  // the two worlds, with their map buttons
    Ref<Node> startHereGo;              // beside the first map, for who has not won it yet
    Ref<WorldSwitch> worldSwitch;
    std::vector<Ref<Node>> buttonAreas;  // of HubHooks::Place
    FIELDS(Screen, scroll, firstWorld, secondWorld, startHereGo, worldSwitch, buttonAreas)
    OPERATIONS(Screen, OnClickBtnSetting)

    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const WorldMapParams& params) override;
    void OnShow() override;
    void OnBackKeyPressed() override;
    void Refresh() override;
    void OnClickBtnMap(const MapButtonUI& button);
    void OnClickBtnSetting();
    void SelectMap(const MapPlayData& wanted);
    void PlayGame(const BattleSetup& battle);
    void ScrollToMapId(int id);
    int NewestMap() const;  // in the world that is open
    void ReloadWorldMap();
    void ShowButtons();  // those of the features, with what waits behind them

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void RefreshAll();
    void HandleRestored();
    void ShowMaps();
    void ShowVictory(const BattleResult& battle);
    bool IsInFront() const;
    bool IsUnscrolled() const;           // he has not begun to look round the maps
    Dropdown* FindOpenDropdown() const;  // buttons that he has unfolded
    Routine Revealing();
    Routine OpeningNextMap();
    Routine OpeningDailyPopups();
    void HandleSelectMap(const MapPlayData& selected);
    static std::vector<std::string> Buttons();
    std::vector<Ref<MapButtonUI>> m_maps;  // by id
    std::vector<std::string> m_buttons;    // that are shown
    std::optional<MapPlayData> m_selected;
    std::string m_pendingScreen;               // where he wants to go on
    Vec2 m_initialOffset;                      // where the scroll view was put
    bool m_hasNewStars = false;                // stars that a victory has just brought
    int m_unlockedMap = -1;                    // the map that it has opened
    bool m_isPopupOpen = false;                // for the end of what has opened by itself
    static inline int64_t s_lastVisitDay = 0;  // of which he has been told the news
};
