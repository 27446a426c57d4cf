#include "flying_movement_module.h"

#include "base_hero.h"

REGISTER_COMPONENT(FlyingMovementModule)

bool FlyingMovementModule::ShouldFlyTo(const Vec3& position) const {
    if (!CanMove()) return false;
    if (alwaysFlies || (keepsFlying && Hero().myAnim->CurrentClip() == "fly")) return true;
    return fastMoveDistance > 0 && Vec2(position - Hero().Position()).Length() > fastMoveDistance;
}

// Draws the hero above all other units, and the health bar higher.
void FlyingMovementModule::SetAirborne(bool isAirborne) {
    constexpr Vec3 kBarOffset{0, 0.2f, 0};
    Hero().myAnim->layer = isAirborne ? Layer::AIR : Layer::UNITS;
    if (alwaysFlies || std::exchange(m_isAirborne, isAirborne) == isAirborne) return;
    Node& bar = Get<BaseHero>()->healthBar->GetNode();
    bar.SetLocalPosition(isAirborne ? bar.LocalPosition() + kBarOffset : bar.LocalPosition() - kBarOffset);
}

void FlyingMovementModule::Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& callback) {
    if (!ShouldFlyTo(position)) return BaseHeroMovementModule::Move(position, speed, type, callback);
    const float flySpeed = alwaysFlies ? Hero().maxMoveSpeed : Get<BaseHero>()->fastMoveSpeed;
    BaseHeroMovementModule::Move(position, flySpeed, type, callback);
    SetMoveType(MoveType::FLY);
    SetAirborne(true);
}

void FlyingMovementModule::CompleteMove(const Vec3& position) {
    SetAirborne(false);
    BaseHeroMovementModule::CompleteMove(position);
}
