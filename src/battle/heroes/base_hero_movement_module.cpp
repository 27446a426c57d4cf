#include "base_hero_movement_module.h"

#include "battle/battle.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(BaseHeroMovementModule)

bool BaseHeroMovementModule::CanMove() const { return !m_hero->IsStunned() && !m_hero->isDead && allowsMoves; }

bool BaseHeroMovementModule::ShouldReturnToRallyPoint() const {
    constexpr float kNear = 0.3f;
    return !hasPendingMove && Vec2(m_hero->Position() - rallyPoint).Length() >= kNear;
}

bool BaseHeroMovementModule::IsOutside(const Vec3& position) const {
    if (limitX == 0 || limitY == 0) return false;
    return std::abs(position.y) > limitY || std::abs(position.x) > limitX;
}

void BaseHeroMovementModule::Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& callback) {
    if (!CanMove()) return;
    SetDestination(position);
    m_speed = speed;
    onMoveComplete = callback;
    if (type == PathType::AROUND_OBSTACLES) SetPathAroundObstacles(destination);
    else SetStraightPath(destination);
    FaceNextCorner();
    isMoving = true;
}

void BaseHeroMovementModule::SetStraightPath(const Vec3& position) { m_path = {position}; }

void BaseHeroMovementModule::SetPathAroundObstacles(const Vec3& position) {
    const MapController* map = Battle::Current().map;
    std::vector<Vec2> path = map ? map->FindPath(m_hero->Position(), position) : std::vector<Vec2>();
    if (path.empty()) return SetStraightPath(position);
    m_path.assign(path.rbegin(), path.rend());
}

// Also selects the front or back view of the figure.
void BaseHeroMovementModule::FaceNextCorner() {
    Face({m_path.back().x, m_path.back().y, 0});
    m_hero->myAnim->FaceDirection(m_direction);
}

void BaseHeroMovementModule::UpdateMove() {
    if (m_path.empty() || !CanMove() || m_hero->myAnim->IsPlaying("born")) return;  // rises first
    Vec2 position = m_hero->Position();
    for (float remaining = Speed() * World::Get().clock.delta; remaining > 0 && !m_path.empty();) {
        const Vec2 toCorner = m_path.back() - position;
        const float length = toCorner.Length();
        if (length > remaining) {
            position = position + toCorner * (remaining / length);
            break;
        }
        position = m_path.back();
        remaining -= length;
        m_path.pop_back();
        if (!m_path.empty()) FaceNextCorner();
    }
    m_hero->GetNode().SetPosition(GroundPosition(position));
    if (m_path.empty()) CompleteMove();
}

void BaseHeroMovementModule::CompleteMove() {
    isMoving = false;
    m_path.clear();
    m_hero->myAnim->FaceDirection({m_hero->IsFacingRight() ? 1.f : -1.f, 0});
    // Clear the member first: the callback may start a new move with a callback of its own.
    const ArrivalCallback callback = std::exchange(onMoveComplete, ArrivalCallback());
    if (callback) callback(m_hero->Position());
}

void BaseHeroMovementModule::CancelMove() {
    onMoveComplete = ArrivalCallback();
    CompleteMove();
}

void BaseHeroMovementModule::Face(const Vec3& position) {
    const Vec2 offset = position - m_hero->Position();
    const float length = offset.Length();
    SetDirection(length > 1e-5f ? Vec3{offset.x / length, offset.y / length, 0} : Vec3());
}

void BaseHeroMovementModule::SetDirection(const Vec3& direction) {
    m_direction = direction;
    m_hero->SetFacingRight(direction.x >= 0);
}
