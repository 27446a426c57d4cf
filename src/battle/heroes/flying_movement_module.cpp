#include "flying_movement_module.h"

#include "base_hero.h"

REGISTER_COMPONENT(FlyingMovementModule)

bool FlyingMovementModule::CheckCanMoveFly(const Vec3& position) const {
    if (!CheckCanMove()) return false;
    if (alwaysFlies || (keepsFlying && Hero().myAnim->Current() == "fly")) return true;
    return limitMoveFast > 0 && Vec2(position - Hero().Position()).Length() > limitMoveFast;
}

// Above everybody else, and his bar above him.
void FlyingMovementModule::SetUp(bool isUp) {
    constexpr Vec3 kHigher{0, 0.2f, 0};
    Hero().myAnim->layer = isUp ? Layer::AIR : Layer::UNITS;
    if (alwaysFlies || std::exchange(m_isUp, isUp) == isUp) return;
    Node& bar = Get<BaseHero>()->healthBar->GetNode();
    bar.SetLocalPosition(isUp ? bar.LocalPosition() + kHigher : bar.LocalPosition() - kHigher);
}

void FlyingMovementModule::Move(const Vec3& position, float speed, HeroMoveType type, const Arrival& done) {
    if (!CheckCanMoveFly(position)) return BaseHeroMovementModule::Move(position, speed, type, done);
    const float fast = alwaysFlies ? Hero().maxMoveSpeed : Get<BaseHero>()->moveSpeedFast;
    BaseHeroMovementModule::Move(position, fast, type, done);
    SetMoveType(MoveType::FLY);
    SetUp(true);
}

void FlyingMovementModule::MoveComplete(const Vec3& position) {
    SetUp(false);
    BaseHeroMovementModule::MoveComplete(position);
}
