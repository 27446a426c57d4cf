#include "flying_movement_module.h"

#include "base_hero.h"

REGISTER_COMPONENT(FlyingMovementModule)

bool FlyingMovementModule::ShouldFlyTo(const Vec3& position) const {
    if (!CanMove()) return false;
    if (alwaysFlies || (keepsFlying && Hero().myAnim->CurrentClip() == "fly")) return true;
    return fastMoveDistance > 0 && Vec2(position - Hero().Position()).Length() > fastMoveDistance;
}

// Draws the hero above all other units.
void FlyingMovementModule::SetFlying(bool isFlying) {
    Hero().myAnim->layer = isFlying ? Layer::AIR : Layer::UNITS;
    m_isFlying = isFlying;
}

// The figure and its health bar take off and land gently.
void FlyingMovementModule::UpdateMove() {
    BaseHeroMovementModule::UpdateMove();
    constexpr float kHeight = 0.2f, kRiseTime = 0.3f;
    const float goal = m_isFlying && !alwaysFlies ? kHeight : 0;  // others hover at any time
    if (m_height == goal) return;
    const float step = World::Get().clock.delta * kHeight / kRiseTime;
    Node& bar = Get<BaseHero>()->healthBar->GetNode();
    if (m_height == 0) m_barOnGround = bar.LocalPosition();
    m_height = std::clamp(goal, m_height - step, m_height + step);
    Hero().myAnim->lift = m_height;
    bar.SetLocalPosition(m_barOnGround + Vec3{0, m_height, 0});
}

void FlyingMovementModule::Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& callback) {
    if (!ShouldFlyTo(position)) return BaseHeroMovementModule::Move(position, speed, type, callback);
    const float flySpeed = alwaysFlies ? Hero().maxMoveSpeed : Get<BaseHero>()->fastMoveSpeed;
    BaseHeroMovementModule::Move(position, flySpeed, type, callback);
    SetFlying(true);
}

void FlyingMovementModule::CompleteMove() {
    SetFlying(false);
    BaseHeroMovementModule::CompleteMove();
}
