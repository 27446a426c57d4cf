#pragma once
#include "base/layer_constants.h"
#include "battle/missiles/base_bullet.h"

// What an area does to whom. Whoever makes one names only what differs.
struct DamageAreaConfig {
    float damage = 0;
    DamageType type = DamageType::PHYSICS;
    AttackType attackType = AttackType::AOE;
    Vec3 position{};
    BaseUnit* shooter = nullptr;
    BaseUnit* target = nullptr;
    UnitCallback onHit{};
    float duration = 0;  // how long it stays; 0: a moment
    bool canCrit = false;
    Delegate<> onComplete{};
    int layer = LayerConstants::ENEMY_ONLY;  // who is hurt
    bool ignoresFlyers = false;
};

// Hurts each unit that is in it, or comes into it, while it is there. Its kinds differ in shape only.
class DamageArea : public BaseBullet {
public:
    void ReturnToPool() override;
    void ShowEffect() { ShowHit(GetNode().Position(), Shape().Radius()); }  // what it looks like

protected:
    void Activate(const DamageAreaConfig& config);
    void OnTouch(BaseUnit& unit) override;
    Collider& Shape() const { return *Get<Collider>(); }

private:
    UnitCallback m_onHit;
    Delegate<> m_onComplete;
    bool m_canCrit = false, m_ignoresFlyers = false;
};
