#pragma once
#include "lane_maker.h"
#include "walkable_ground.h"

class Ground;
class TowerPointController;

// The map of the running battle: its roads as lanes, its tower slots, the places of its heroes. All of them come from
// the description that the ground is painted from.
class MapController : public Component {
public:
    float timeDelayEndGame = 2, timeDelayEndGameWhenLose = 2;  // seconds until the result is shown
    std::string environmentSound, musicSound;
    FIELDS(Component, timeDelayEndGame, timeDelayEndGameWhenLose, environmentSound, musicSound)

    const MapLayout& Layout() const;
    float LoadingProgress() const;  // of its painting, 0 to 1
    void FinishLoading();           // waits for it
    TowerPointController& MakeSlot(Vec2 place, Node& parent) const;
    Node* SlotPicture(Vec2 place) const;
    const std::vector<Ref<TowerPointController>>& Slots() const { return m_slots; }  // in the map's order
    std::vector<Vec2> Marks(std::string_view what) const;                            // "hero", "sheep", ...

    bool IsLand(Vec2 place) const { return m_ground->IsWalkable(place); }  // spells may fall there
    bool IsHidden(Vec2 place) const;  // behind a gate or sight, or in a tunnel: nobody is seen there
    bool IsWalkable(Vec2 place) const { return IsLand(place) && !IsHidden(place); }
    Vec2 AtFeet(Vec2 place) const;  // of whoever comes out of a gate there: he is seen before it, as high as he is
    // There, or as near to it as one can stand, within the unit's range.
    Vec2 NearestWalkable(Vec2 place, Vec2 unit, float range = 1e9f) const;
    Vec3 NearestOnRoad(Vec2 place, bool isSafe = false) const;  // out of all harm
    bool IsHarmful(Vec2 place) const;
    void AddHarm(Vec2 place, float reach);                // troops gather there only when the player sends them
    std::vector<Vec2> FindWay(Vec2 from, Vec2 to) const;  // as WalkableGround

    // Gates and lanes that do not exist give the middle lane of the last gate.
    WayPointRef GetWayPoint(int gate, LANE lane) const;
    WayPointRef GetWayPoint(int gate, bool isRandomLane) const;
    static LANE GetLane(int lane);  // by chance, unless it is one of the three
    const std::vector<Path>& Paths() const { return m_path; }

    float CalculateTimeDelayEndGame(bool isVictory) const;

protected:
    void OnCreate() override;  // lanes, slots and walkable ground are there from then on
    void OnStart() override;

private:
    struct Harm {
        Vec2 place;
        float reach;
    };
    std::vector<Harm> m_harms;
    Ref<Ground> m_picture;
    std::shared_ptr<const WalkableGround> m_ground;
    std::vector<Path> m_path;  // by gate
    std::vector<Ref<TowerPointController>> m_slots;
};
