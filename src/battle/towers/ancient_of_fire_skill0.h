#pragma once
#include "engine/engine.h"
#include "tower_rally_module.h"

class AncientOfFireGolemTower;
class AncientOfFireSkill0Data;
class GolemMinion;
class MinionData;

// Summons small golems to the tower's rally point, as many as the skill's level allows. Dead golems stay on the ground
// until they are summoned again or the tower is removed.
class AncientOfFireSkill0 : public Component {
public:
    OPERATIONS(Component, SummonMinion)
    std::vector<Ref<GolemMinion>> activeMinions, inactiveMinions;  // in the order in which they were summoned or died

    void Init(AncientOfFireGolemTower& tower, const Vec3& rallyPoint);  // whenever the tower is built
    bool CanPlay() const;
    void PlaySkill();
    void SummonMinion();
    void OnUpgrade();
    void RallyTo(const Vec3& point);
    void Reset();
    void OnMinionDeath(GolemMinion* minion);

private:
    const AncientOfFireSkill0Data* FindSkillData() const;
    MinionData MinionStats() const;  // with the player's upgrades
    Vec3 PositionAt(int index) const;
    Routine CoolingDown(float seconds);
    TowerRallyModule m_rallyModule;
    Ref<AncientOfFireGolemTower> m_tower;
};
