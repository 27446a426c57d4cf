#include "base_enemy.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "ids/effect_id.h"
#include "lane_geometry.h"

// The part of BaseEnemy that moves it: along its lane, backwards while it flees, or to a given position.

static Vec3 DirectionBetween(const Vec3& from, const Vec3& to) {
    const Vec3 offset = to - from;
    const float length = offset.Length();
    return length > 0 ? offset * (1 / length) : Vec3();
}

const Vec3& BaseEnemy::PointAt(int index) const {
    return lane->points[size_t(std::clamp(index, 0, int(lane->points.size()) - 1))];
}

// Fades the enemy near ends of its lane that lie on the map. Walkers enter through a door and stay invisible until they
// have passed it, or they would show above the wall. Flyers do cross the wall.
void BaseEnemy::UpdateOpacity() {
    constexpr float kFadeLength = 0.9f, kDoorDistance = 1.8f;
    const MapController* map = Battle::Current().map;
    const auto opacityNear = [&](Vec2 end, float hiddenLength) {
        return map && map->IsInPicture(end) ? ((Vec2(Position()) - end).Length() - hiddenLength) / kFadeLength : 1;
    };
    const float startOpacity = opacityNear(PointAt(0), IsType(UnitType::FLY) ? 0 : kDoorDistance);
    myAnim->opacity = std::clamp(std::min(startOpacity, opacityNear(lane->points.back(), 0)), 0.0f, 1.0f);
}

// Moves only while a "move" clip plays, so that the enemy never slides.
void BaseEnemy::Walk() {
    constexpr float kRestartDelay = 10;  // seconds without a step before the "move" clip starts again
    if (m_isCornered) return;
    const Vec3 position = Position(), toNext = PointAt(nextPoint) - position;
    const float delta = World::Get().clock.delta, step = delta * moveSpeed, squared = toNext.LengthSquared();
    if (squared < step * step) {
        GetNode().SetPosition(PointAt(nextPoint));
        if (isFleeing) HeadForPreviousPoint();
        else if (nextPoint + 1 >= int(lane->points.size())) OnReachExit();
        else HeadForNextPoint();
    } else if (myAnim->IsTag("move")) {
        m_standingTime = 0;
        if (m_turnsLater) FaceNextPoint();
        if (squared > 0) GetNode().SetPosition(position + toNext * (step / std::sqrt(squared)));
        if (myAnim->opacity < 1 || nextPoint + 2 >= int(lane->points.size())) UpdateOpacity();
    } else {
        m_standingTime += delta;
        if (m_standingTime > kRestartDelay) SetDirection(m_direction);
    }
}

void BaseEnemy::SetDirection(const Vec3& direction) {
    m_direction = direction;
    m_standingTime = 0;
    // On slopes above 52 degrees the enemy faces up or down, without turning left or right.
    const bool isSteep = std::abs(direction.y) > 1.28f * std::abs(direction.x);
    myAnim->FaceDirection(isSteep ? Vec2{0, direction.y} : Vec2{direction.x, 0});
    QueueLoop(m_isMovePaused ? "idle" : "move");
}

void BaseEnemy::Face(const Vec3& place) {
    m_direction = DirectionBetween(Position(), place);
    myAnim->FaceDirection({m_direction.x, 0});
}

void BaseEnemy::FaceTarget() {
    if (BaseUnit* unit = target) Face(unit->Position());
}

void BaseEnemy::FaceNextPoint() {
    if (m_isCornered) return QueueLoop("idle");
    if (!lane || aiState == AI_STATE::ATTACK) return;
    m_turnsLater = IsCasting() || myAnim->IsTag("attack_range");  // or these would strike behind the enemy
    if (m_turnsLater) QueueLoop(m_isMovePaused ? "idle" : "move");
    else SetDirection(DirectionBetween(Position(), PointAt(nextPoint)));
}

void BaseEnemy::HeadForNextPoint() {
    const int last = int(lane->points.size()) - 1;
    currentPoint = std::min(currentPoint + 1, last);
    nextPoint = std::min(nextPoint + 1, last);
    if (!isDead) FaceNextPoint();
}

// A fleeing enemy goes back no further than the lane's second point, and waits there.
void BaseEnemy::HeadForPreviousPoint() {
    currentPoint = std::max(currentPoint - 1, 0);
    m_isCornered = nextPoint <= 1;
    if (!m_isCornered) --nextPoint;
    if (isDead) return;
    if (m_isCornered) QueueLoop("idle");
    else FaceNextPoint();
}

void BaseEnemy::SetFleeing(bool shouldFlee) {
    if (!lane || shouldFlee == isFleeing) return;
    isFleeing = shouldFlee;
    if (shouldFlee) return HeadForPreviousPoint();
    if (std::exchange(m_isCornered, false)) FaceNextPoint();
    else HeadForNextPoint();
}

// The lane's second point can be a third of the way in, so the distance from the start is fixed.
void BaseEnemy::ReturnToStart() {
    constexpr float kDistance = 1;  // scene units
    if (isDead || !lane) return;
    Effect::Show(EffectId::DISAPPEAR_EFFECT, EffectPoint());
    for (BaseUnit* pursuer : OpponentsWithin(kPursuitRadius))  // or they would follow it across the map
        if (pursuer->IsTarget(this)) pursuer->CancelCombat();
    myAnim->Play("idle");  // or a shot or spell that has begun would fly across the map
    BreakFree();
    RemoveAllEffects();
    isFleeing = m_isCornered = false;  // from here it can only walk forwards
    PlaceOnLane(0, lane->PositionAt(kDistance / lane->length));
}

void BaseEnemy::PlaceOnLane(const Vec3& place) {
    if (lane) PlaceOnLane(LaneGeometry::NextPointNear(*lane, place) - 1, place);
}

void BaseEnemy::PlaceOnLane(int current, const Vec3& place) {
    if (!lane) return;
    nextPoint = LaneGeometry::NextPoint(*lane, current, place);
    currentPoint = nextPoint - 1;
    GetNode().SetPosition(place);
    UpdateOpacity();
    FaceNextPoint();
}

float BaseEnemy::SegmentProgress() const {
    if (!lane) return 0;
    const float length = (PointAt(currentPoint + 1) - PointAt(currentPoint)).Length();
    return length > 0 ? std::min((Position() - PointAt(currentPoint)).Length() / length, 1.f) : 0;
}

// An enemy that should walk may still stand: it casts, waits in a corner or has just been summoned.
Vec3 BaseEnemy::GetFuturePosition(float time) const {
    return lane && IsMoving() && !IsStunned() && myAnim->IsTag("move")
               ? LaneGeometry::PositionAhead(*lane, Position(), nextPoint, moveSpeed * time, isFleeing)
               : Position();
}

float BaseEnemy::LaneProgress() const { return lane ? LaneGeometry::Progress(*lane, currentPoint, Position()) : 0; }
