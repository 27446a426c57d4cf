#pragma once
#include "battle/ground_position.h"
#include "battle/units/base_unit.h"
#include "path_type.h"

// The feet of a hero: brings him to a place and tells when he is there. It also remembers where he is to go and where
// he rests. Heroes who fly have feet of their own.
class BaseHeroMovementModule : public Component {
public:
    using ArrivalCallback = Delegate<const Vec3&>;
    static constexpr float kDefaultSpeed = 0;  // no speed of its own: he walks as fast as he can at each moment
    Vec3 destination, rallyPoint;
    bool acceptsOrders = true;    // else orders wait
    bool hasPendingMove = false;  // an order waits for the end of a stun or spell
    bool isMoving = false;
    bool canMove = true;
    float idleTime = 0;          // without anything to do
    float fastMoveDistance = 0;  // farther than this he goes his fast way, if he has one
    float limitX = 0, limitY = 0;
    FIELDS(Component, fastMoveDistance)

    virtual void Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& onMoveComplete);
    virtual void CompleteMove(const Vec3& position);
    virtual void UpdateMove();                                // each frame of the battle
    virtual std::string MoveClip() const { return "move0"; }  // of the way that he is on
    void MoveStraight(const Vec3& position);
    void MoveAround(const Vec3& position);
    void StopMove();  // and tells that he has arrived
    void CancelMove();

    void Face(const Vec3& position);  // turns there
    void SetDirection(const Vec3& direction);
    const Vec3& Direction() const { return m_direction; }
    float Speed() const { return m_speed > 0 ? m_speed : float(m_hero->moveSpeed); }
    MoveType GetMoveType() const { return m_moveType; }
    void SetDestination(const Vec3& point) { destination = GroundPosition(point); }
    void SetRallyPoint(const Vec3& point) { rallyPoint = GroundPosition(point); }
    bool CanMove() const;
    bool ShouldReturnToPost() const;
    bool IsOutside(const Vec3& position) const;  // of these limits; 0: none

protected:
    BaseUnit& Hero() const { return *m_hero; }
    void OnCreate() override { m_hero = Get<BaseUnit>(); }
    void SetMoveType(MoveType type) { m_moveType = type; }
    ArrivalCallback onMoveComplete;

private:
    void FaceNextCorner();
    Ref<BaseUnit> m_hero;
    Vec3 m_direction;
    float m_speed = kDefaultSpeed;
    MoveType m_moveType = MoveType::NORMAL;
    std::vector<Vec2> m_path;  // corners still ahead, the last one first
};
