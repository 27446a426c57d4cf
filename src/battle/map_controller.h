#pragma once
#include "line_controller.h"

class BaseTower;
class MapLayout;
class TowerPointController;
struct EnemySpawnInfo;

// The map of the running battle: its roads as lanes, its tower slots, the places of its heroes. All of them come from
// the description that the ground is painted from.
class MapController : public Component {
public:
    static inline Ref<MapController> Instance;

    std::string map;                                            // its description: "00"
    float timeDeplayEndGame = 2, timeDelayEndGameWhenLose = 2;  // seconds until the result is shown
    std::string environmentSound, musicSound;
    std::vector<Ref<TowerPointController>> points;  // slots that begin with a tower ...
    std::vector<Ref<BaseTower>> towers;             // ... this one
    FIELDS(Component, map, timeDeplayEndGame, timeDelayEndGameWhenLose, environmentSound, musicSound)

    const MapLayout& Layout() const { return *m_layout; }
    const std::vector<Ref<TowerPointController>>& Slots() const { return m_slots; }  // all, in the map's order

    // Gates and lanes that do not exist give the middle lane of the last gate.
    WayPointRef GetWayPoint(int gate, LANE lane) const;
    WayPointRef GetWayPoint(int gate, bool isRandomLane) const;
    WayPointRef GetWayPoint(const EnemySpawnInfo& data) const;
    static LANE GetLane(int lane);  // by chance, unless it is one of the three
    Vec3 GetPositionByPercent(int pathID, int laneID, float percent) const;
    const std::vector<Path>& Paths() const { return m_path; }

    void ShowStartWaveButton(float duration);  // of the gates that come next; 0: no timer
    void HideStartButton();
    float CalculateTimeDelayEndGame(bool isVictory) const;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    std::shared_ptr<const MapLayout> m_layout;
    std::vector<Path> m_path;  // by gate
    std::vector<Ref<TowerPointController>> m_slots;
};
