#pragma once
#include "battle/on_ground.h"
#include "battle/units/base_unit.h"
#include "hero_move_type.h"

// The feet of a hero: brings him to a place and tells when he is there. It also remembers where he is to go and where
// he rests. Heroes who fly have feet of their own.
class BaseHeroMovementModule : public Component {
public:
    using Arrival = Delegate<const Vec3&>;
    static constexpr float kOnFoot = 0;  // no speed of its own: he walks as fast as he can at each moment
    Vec3 nextPoint, rallyPoint;
    bool canControl = true;  // else orders wait
    bool moveReady = false;  // an order waits for the end of a stun or spell
    bool isMove = false;
    bool canMove = true;
    float timeRallyCurrent = 0;  // without anything to do
    float limitMoveFast = 0;     // farther than this he goes his fast way, if he has one
    float limitWidth = 0, limitHeight = 0;
    FIELDS(Component, limitMoveFast)

    virtual void Move(const Vec3& position, float speed, HeroMoveType type, const Arrival& onMoveComplete);
    virtual void MoveComplete(const Vec3& position);
    virtual void UpdateMove();                                // each frame of the battle
    virtual std::string MoveClip() const { return "move0"; }  // of the way that he is on
    void MoveStraight(const Vec3& position);
    void MoveAround(const Vec3& position);
    void StopMove();  // and tells that he has arrived
    void StopMoveIgnoreCallback();

    void UpdateDirection(const Vec3& position);  // turns there
    void SetDirection(const Vec3& way);
    const Vec3& Direction() const { return m_direction; }
    float Speed() const { return m_speed > 0 ? m_speed : float(m_hero->moveSpeed); }
    MoveType GetMoveType() const { return m_moveType; }
    void SetNextPoint(const Vec3& point) { nextPoint = OnGround(point); }
    void SetRallyPoint(const Vec3& point) { rallyPoint = OnGround(point); }
    bool CheckCanMove() const;
    bool CheckCanMoveBack() const;
    bool IsOutside(const Vec3& position) const;  // of these limits; 0: none

protected:
    BaseUnit& Hero() const { return *m_hero; }
    void OnCreate() override { m_hero = Get<BaseUnit>(); }
    void SetMoveType(MoveType type) { m_moveType = type; }
    Arrival onMoveComplete;

private:
    void TurnAhead();
    Ref<BaseUnit> m_hero;
    Vec3 m_direction;
    float m_speed = kOnFoot;
    MoveType m_moveType = MoveType::NORMAL;
    std::vector<Vec2> m_way;  // corners still ahead, the last one first
};
