#pragma once
#include "lane_maker.h"
#include "walkable_ground.h"

class Ground;
class TowerSlot;

// The map of the running battle: its lanes, tower slots, walkable ground and named places. All come from the layout
// that the ground is painted from.
class MapController : public Component {
public:
    float victoryDelay = 2, defeatDelay = 2;  // seconds until the result is shown
    std::string environmentSound, musicSound;
    FIELDS(Component, victoryDelay, defeatDelay, environmentSound, musicSound)

    const MapLayout& Layout() const;
    float LoadingProgress() const;  // of painting the ground, 0 to 1
    void FinishLoading();           // blocks until the ground is painted
    TowerSlot& MakeSlot(Vec2 place, Node& parent) const;
    Node* FindSlotPicture(Vec2 place) const;                              // null if there is no slot
    const std::vector<Ref<TowerSlot>>& Slots() const { return m_slots; }  // in the order of the layout
    std::vector<Vec2> MarkerPositions(std::string_view name) const;  // of all markers with this name, such as "hero"

    bool IsInPicture(Vec2 place) const;  // false beyond the map's edges, where most lanes begin
    bool IsLand(Vec2 place) const { return m_walkableGround->IsWalkable(place); }
    bool IsInTunnel(Vec2 place) const;      // walkers there cannot be hit
    bool IsDeepInTunnel(Vec2 place) const;  // skills and items used there do not reach the road outside
    bool CanAimAt(Vec2 place) const;        // whether skills and items may be used there now
    // Whether units cannot be seen there: in a tunnel, or behind a gate or the scenery.
    bool IsHidden(Vec2 place) const;
    bool IsWalkable(Vec2 place) const { return IsLand(place) && !IsHidden(place); }  // units may be sent there
    // A unit in front of a gate covers a part of the gate, and an enemy on a bridge a part of the water. If the player
    // aims at such a part, returns the ground below it, where the unit stands; otherwise returns `place`.
    Vec2 FeetPosition(Vec2 place) const;
    // Returns the walkable place nearest to `place` within `range` of `unit`, or `unit` if there is none.
    Vec2 NearestWalkable(Vec2 place, Vec2 unit, float range = 1e9f) const;
    Vec3 NearestOnRoad(Vec2 place, bool isSafe = false) const;  // isSafe: outside harmful areas
    bool IsHarmful(Vec2 place) const;
    void AddHarmfulArea(Vec2 place, float radius);         // default rally points avoid it
    std::vector<Vec2> FindPath(Vec2 from, Vec2 to) const;  // see WalkableGround

    int NearestGate(Vec2 place) const;        // whose road passes nearest
    Vec2 WalkingDirection(Vec2 place) const;  // of enemies on the road that passes nearest
    // An invalid gate or lane gives the middle lane of the last gate.
    LaneRef GateLane(int gate, LANE lane) const;
    LaneRef GateLane(int gate, bool isRandomLane) const;
    static LANE PickLane(int lane);  // a random lane if `lane` is invalid
    const std::vector<GateLanes>& AllLanes() const { return m_lanes; }

    float ResultDelay(bool isVictory) const;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void FindTunnelMouths();
    struct HarmfulArea {
        Vec2 place;
        float radius;
    };
    std::vector<HarmfulArea> m_harmfulAreas;
    Ref<Ground> m_ground;
    std::shared_ptr<const WalkableGround> m_walkableGround;
    std::vector<GateLanes> m_lanes;  // indexed by gate
    std::vector<Ref<TowerSlot>> m_slots;
    std::vector<Vec2> m_tunnelMouths;  // where the lanes enter and leave tunnels
};
