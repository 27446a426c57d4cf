#pragma once
#include "base_hero_movement_module.h"

// For wings, or a cloud: near places he reaches on foot, far ones through the air, above everybody else.
class FlyingMovementModule : public BaseHeroMovementModule {
public:
    bool keepsFlying = false;  // sent on in the air, he stays there for short ways, too
    bool alwaysFlies = false;  // and nothing slows him
    FIELDS(BaseHeroMovementModule, keepsFlying, alwaysFlies)

    bool ShouldFlyTo(const Vec3& position) const;
    bool IsFlying() const { return isMoving && GetMoveType() == MoveType::FLY; }
    void Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& onMoveComplete) override;
    void CompleteMove(const Vec3& position) override;
    std::string MoveClip() const override { return IsFlying() && !alwaysFlies ? "fly" : "move0"; }

private:
    void SetAirborne(bool isAirborne);
    bool m_isAirborne = false;
};
