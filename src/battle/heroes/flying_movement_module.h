#pragma once
#include "base_hero_movement_module.h"

// Movement of heroes that fly. They walk short distances and fly long ones, above all other units.
class FlyingMovementModule : public BaseHeroMovementModule {
public:
    bool keepsFlying = false;  // a new order in the air is carried out flying, even over a short distance
    bool alwaysFlies = false;  // even short distances, and at a speed that no debuff reduces
    FIELDS(BaseHeroMovementModule, keepsFlying, alwaysFlies)

    bool ShouldFlyTo(const Vec3& position) const;
    bool IsFlying() const { return m_isFlying; }
    void Move(const Vec3& position, float speed, PathType type, const ArrivalCallback& onMoveComplete) override;
    void UpdateMove() override;
    void CompleteMove() override;
    std::string MoveClip() const override { return IsFlying() && !alwaysFlies ? "fly" : "move0"; }

private:
    void SetFlying(bool isFlying);
    bool m_isFlying = false;
    float m_height = 0;  // above the ground
    Vec3 m_barOnGround;  // the health bar's place while the hero stands
};
