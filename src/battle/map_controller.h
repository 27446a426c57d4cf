#pragma once
#include "lane_maker.h"
#include "walkable_ground.h"

class Ground;
class TowerSlot;

// The map of the running battle: its roads as lanes, its tower slots, the places of its heroes. All of them come from
// the description that the ground is painted from.
class MapController : public Component {
public:
    float victoryDelay = 2, defeatDelay = 2;  // seconds until the result is shown
    std::string environmentSound, musicSound;
    FIELDS(Component, victoryDelay, defeatDelay, environmentSound, musicSound)

    const MapLayout& Layout() const;
    float LoadingProgress() const;  // of its painting, 0 to 1
    void FinishLoading();           // waits for it
    TowerSlot& MakeSlot(Vec2 place, Node& parent) const;
    Node* SlotPicture(Vec2 place) const;
    const std::vector<Ref<TowerSlot>>& Slots() const { return m_slots; }  // in the map's order
    std::vector<Vec2> MarkPositions(std::string_view picture) const;      // "hero", "sheep", ...

    bool IsLand(Vec2 place) const { return m_walkableGround->IsWalkable(place); }  // spells may fall there
    bool IsHidden(Vec2 place) const;  // behind a gate or sight, or in a tunnel: nobody is seen there
    bool IsWalkable(Vec2 place) const { return IsLand(place) && !IsHidden(place); }
    Vec2 FeetPosition(
        Vec2 place) const;  // of whoever comes out of a gate there: he is seen before it, as high as he is
    // There, or as near to it as one can stand, within the unit's range.
    Vec2 NearestWalkable(Vec2 place, Vec2 unit, float range = 1e9f) const;
    Vec3 NearestOnRoad(Vec2 place, bool isSafe = false) const;  // out of all harm
    bool IsHarmful(Vec2 place) const;
    void AddHarmfulArea(Vec2 place, float radius);         // troops gather there only when the player sends them
    std::vector<Vec2> FindPath(Vec2 from, Vec2 to) const;  // as WalkableGround

    // Gates and lanes that do not exist give the middle lane of the last gate.
    LaneRef GateLane(int gate, LANE lane) const;
    LaneRef GateLane(int gate, bool isRandomLane) const;
    static LANE PickLane(int lane);  // by chance, unless it is one of the three
    const std::vector<GateLanes>& AllLanes() const { return m_lanes; }

    float ResultDelay(bool isVictory) const;

protected:
    void OnCreate() override;  // lanes, slots and walkable ground are there from then on
    void OnStart() override;

private:
    struct HarmfulArea {
        Vec2 place;
        float radius;
    };
    std::vector<HarmfulArea> m_harmfulAreas;
    Ref<Ground> m_picture;
    std::shared_ptr<const WalkableGround> m_walkableGround;
    std::vector<GateLanes> m_lanes;  // by gate
    std::vector<Ref<TowerSlot>> m_slots;
};
