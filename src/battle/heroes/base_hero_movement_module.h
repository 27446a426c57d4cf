#pragma once
#include "battle/ground_position.h"
#include "battle/units/base_unit.h"

enum class PathType { STRAIGHT, AROUND_OBSTACLES };

// Moves a hero to a position and calls a callback on arrival. It also stores the hero's destination and rally point.
// FlyingMovementModule is the variant for heroes that fly.
class BaseHeroMovementModule : public Component {
public:
    using ArrivalCallback = Delegate<const Vec3&>;
    static constexpr float kDefaultSpeed = 0;  // stands for the hero's current moveSpeed
    Vec3 destination, rallyPoint;
    bool acceptsOrders = true;    // while false, move orders are postponed
    bool hasPendingMove = false;  // a move order waits for the end of a stun or protected cast
    bool isMoving = false;
    bool allowsMoves = true;  // false while an enemy has turned the hero into a skeleton
    float idleTime = 0;       // seconds since the hero became idle. While the hero rests, it times the healing instead
    float fastMoveDistance = 0;    // heroes that can fly or teleport do so above this distance
    float limitX = 0, limitY = 0;  // how far the hero may go from the map's centre; 0: no limit
    FIELDS(Component, fastMoveDistance)

    virtual void Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& onMoveComplete);
    virtual void UpdateMove();                                // once a frame during the battle
    virtual std::string MoveClip() const { return "move0"; }  // differs for walking and flying
    void SetStraightPath(const Vec3& position);
    void SetPathAroundObstacles(const Vec3& position);
    virtual void CompleteMove();  // ends the move at the hero's current position and runs the arrival callback
    void CancelMove();            // ends the move without running the callback

    void Face(const Vec3& position);  // turns the hero towards the position
    void SetDirection(const Vec3& direction);
    const Vec3& Direction() const { return m_direction; }
    float Speed() const { return m_speed > 0 ? m_speed : float(m_hero->moveSpeed); }
    void SetDestination(const Vec3& point) { destination = GroundPosition(point); }
    void SetRallyPoint(const Vec3& point) { rallyPoint = GroundPosition(point); }
    bool CanMove() const;
    bool ShouldReturnToRallyPoint() const;
    bool IsOutside(const Vec3& position) const;  // beyond limitX or limitY

protected:
    BaseUnit& Hero() const { return *m_hero; }
    void OnCreate() override { m_hero = Get<BaseUnit>(); }
    ArrivalCallback onMoveComplete;

private:
    void FaceNextCorner();
    Ref<BaseUnit> m_hero;
    Vec3 m_direction;
    float m_speed = kDefaultSpeed;
    std::vector<Vec2> m_path;  // remaining corners, the next one last
};
