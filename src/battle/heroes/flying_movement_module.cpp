#include "flying_movement_module.h"

#include "base_hero.h"

REGISTER_COMPONENT(FlyingMovementModule)

bool FlyingMovementModule::ShouldFlyTo(const Vec3& position) const {
    if (!CanMove()) return false;
    if (alwaysFlies || (keepsFlying && Hero().myAnim->CurrentClip() == "fly")) return true;
    return fastMoveDistance > 0 && Vec2(position - Hero().Position()).Length() > fastMoveDistance;
}

// Draws the hero above all other units, and the health bar higher.
void FlyingMovementModule::SetFlying(bool isFlying) {
    constexpr Vec3 kBarOffset{0, 0.2f, 0};
    Hero().myAnim->layer = isFlying ? Layer::AIR : Layer::UNITS;
    if (isFlying == m_isFlying) return;
    m_isFlying = isFlying;
    if (alwaysFlies) return;  // the bar stays where it is
    Node& bar = Get<BaseHero>()->healthBar->GetNode();
    bar.SetLocalPosition(isFlying ? bar.LocalPosition() + kBarOffset : bar.LocalPosition() - kBarOffset);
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
