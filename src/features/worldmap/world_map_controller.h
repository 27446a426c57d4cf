#pragma once
#include "battle/battle_result.h"
#include "battle/battle_setup.h"
#include "button_map_ui.h"
#include "hud/world_map_visit.h"
#include "screens/screen.h"
#include "side_map_reveal.h"
#include "world_switch.h"

class Fold;

// The screen "WorldMap", the player's home between two battles: the maps, the way into each, and what features have
// put beside them (see HubHooks).
// A victory that opens a map leads on to it. A newcomer's first battle begins without a question.
class WorldMapController : public ScreenOf<WorldMapVisit> {
public:
    Ref<ScrollView> scroll;
    Ref<Node> btnMapContents0, btnMapContents1;  // the two worlds, with their map buttons
    Ref<Node> startHereGo;                       // beside the first map, for who has not won it yet
    Ref<WorldSwitch> worldSwitch;
    std::vector<Ref<Node>> buttonPlaces;  // of HubHooks::Place
    FIELDS(Screen, scroll, btnMapContents0, btnMapContents1, startHereGo, worldSwitch, buttonPlaces)
    OPERATIONS(Screen, OnClickBtnSetting)

    void OnOpen() override { OnSet({}); }
    void OnSet(const WorldMapVisit& visit) override;
    void OnShow() override;
    void OnBackKeyPressed() override;
    void Refresh() override;
    void OnClickBtnMap(const ButtonMapUI& button);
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
    void Visit();
    void HandleRestored();
    void SetMapUI();
    void ShowVictory(const BattleResult& battle);
    bool IsInFront() const;
    bool IsWhereShown() const;  // he has not begun to look round the maps
    Fold* OpenFold() const;     // buttons that he has unfolded
    Routine Revealing();
    Routine LeadingOn();
    Routine Greeting();
    void HandleSelectMap(const MapPlayData& selected);
    static std::vector<std::string> Buttons();
    std::vector<Ref<ButtonMapUI>> m_maps;  // by id
    std::vector<std::string> m_buttons;    // that are shown
    std::optional<MapPlayData> m_selected;
    std::string m_room;               // where he wants to go on
    Vec2 m_shown;                     // where the scroll view was put
    bool m_hasNews = false;           // stars that a victory has just brought
    int m_next = -1;                  // the map that it has opened
    bool m_isWaiting = false;         // for the end of what has opened by itself
    static inline int64_t s_day = 0;  // of which he has been told the news
};
