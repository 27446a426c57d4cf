#include "base_hero_movement_module.h"

#include "battle/battle.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(BaseHeroMovementModule)

bool BaseHeroMovementModule::CheckCanMove() const { return !m_hero->IsStun() && !m_hero->isDead && canMove; }

bool BaseHeroMovementModule::CheckCanMoveBack() const {
    constexpr float kNear = 0.3f;
    return !moveReady && Vec2(m_hero->Position() - rallyPoint).Length() >= kNear;
}

bool BaseHeroMovementModule::IsOutside(const Vec3& position) const {
    if (limitWidth == 0 || limitHeight == 0) return false;
    return std::abs(position.y) > limitHeight || std::abs(position.x) > limitWidth;
}

void BaseHeroMovementModule::Move(const Vec3& position, float speed, HeroMoveType type, const Arrival& done) {
    if (!CheckCanMove()) return;
    SetNextPoint(position);
    m_speed = speed;
    onMoveComplete = done;
    if (type == HeroMoveType::AROUND) MoveAround(nextPoint);
    else MoveStraight(nextPoint);
    m_moveType = MoveType::NORMAL;
    TurnAhead();
    isMove = true;
}

void BaseHeroMovementModule::MoveStraight(const Vec3& position) { m_way = {position}; }

void BaseHeroMovementModule::MoveAround(const Vec3& position) {
    const MapController* map = Battle::Now().map;
    std::vector<Vec2> way = map ? map->FindWay(m_hero->Position(), position) : std::vector<Vec2>();
    if (way.empty()) return MoveStraight(position);
    m_way.assign(way.rbegin(), way.rend());
}

// On his feet he also shows his back or his front.
void BaseHeroMovementModule::TurnAhead() {
    UpdateDirection({m_way.back().x, m_way.back().y, 0});
    m_hero->myAnim->Face(m_direction);
}

void BaseHeroMovementModule::UpdateMove() {
    if (m_way.empty() || !CheckCanMove()) return;
    Vec2 at = m_hero->Position();
    for (float left = Speed() * World::Get().clock.delta; left > 0 && !m_way.empty();) {
        const Vec2 way = m_way.back() - at;
        const float length = way.Length();
        if (length > left) {
            at = at + way * (left / length);
            break;
        }
        at = m_way.back();
        left -= length;
        m_way.pop_back();
        if (!m_way.empty()) TurnAhead();
    }
    const Vec3 place = OnGround(at);
    m_hero->GetNode().SetPosition(place);
    if (m_way.empty()) MoveComplete(place);
}

void BaseHeroMovementModule::MoveComplete(const Vec3& position) {
    isMove = false;
    m_way.clear();
    m_hero->myAnim->Face({m_hero->IsFacingRight() ? 1.f : -1.f, 0});
    // Whoever is told may send him on: then that order's callback stays.
    if (const Arrival done = std::exchange(onMoveComplete, Arrival())) done(position);
}

void BaseHeroMovementModule::StopMove() { MoveComplete(m_hero->Position()); }

void BaseHeroMovementModule::StopMoveIgnoreCallback() {
    onMoveComplete = Arrival();
    StopMove();
}

void BaseHeroMovementModule::UpdateDirection(const Vec3& position) {
    const Vec2 way = position - m_hero->Position();
    const float length = way.Length();
    SetDirection(length > 1e-5f ? Vec3{way.x / length, way.y / length, 0} : Vec3());
}

void BaseHeroMovementModule::SetDirection(const Vec3& way) {
    m_direction = way;
    m_hero->SetFlip(way.x >= 0);
}
