#pragma once
#include "dragoon_soldier.h"
#include "stunning_blows.h"

// A dragoon that a hero summons: a soul from the start, without a barracks. The caller takes it from the pool, sets its
// position, its stats and the lifeTime of its TavishSoulSkill, and calls Init. Skill levels are set after Init.
class DragoonSoul : public DragoonSoldier {
public:
    static constexpr int kTableRow = 5;  // the barracks that train dragoons, in Tables::barracks

    using DragoonSoldier::Init;
    void Init(const Vec3& rallyPoint, int index, int purpleLevel);
    std::string MyName() const override;
    bool CanBeRaised() const override { return false; }
    void ApplyUpgradeEffects(BaseUnit* victim) override { m_stunningBlows.ApplyTo(victim); }

protected:
    void OnCreate() override;

private:
    StunningBlows m_stunningBlows;
};
