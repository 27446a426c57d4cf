#pragma once
#include "base/layer_constants.h"
#include "battle/missiles/base_bullet.h"

// The settings of a DamageArea. Set only those that differ from the defaults.
struct DamageAreaConfig {
    float damage = 0;
    DamageType type = DamageType::PHYSICS;
    AttackType attackType = AttackType::AOE;
    Vec3 position{};
    BaseUnit* shooter = nullptr;
    UnitCallback onHit{};
    float duration = 0;  // seconds; 0: a moment
    bool canCrit = false;
    Delegate<> onComplete{};
    int layer = LayerConstants::ENEMY_ONLY;  // which units are hurt
    bool ignoresFlyers = false;
};

// Damages each unit that is inside or enters while the area exists. Subclasses only define the shape.
class DamageArea : public BaseBullet {
public:
    void ReturnToPool() override;
    void ShowEffect() { ShowHit(GetNode().Position(), Shape().Radius()); }  // sized like the area

protected:
    void Activate(const DamageAreaConfig& config);
    void OnTouch(BaseUnit& unit) override;
    Collider& Shape() const { return *Get<Collider>(); }

private:
    UnitCallback m_onHit;
    Delegate<> m_onComplete;
    bool m_canCrit = false, m_ignoresFlyers = false;
};
