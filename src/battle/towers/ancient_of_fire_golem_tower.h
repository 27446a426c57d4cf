#pragma once
#include "design/upgrades/upgrade_levels.h"
#include "golem_tower.h"
#include "rally_point_owner.h"

class AncientOfFireSkill0;
class AncientOfFireSkill1;
class BaseSkill;
class GolemTowerData;

// A golem tower that also summons small golems and drops meteors. Both skills are components on the tower, which
// decides when to cast them. Silence prevents only the summoning.
class AncientOfFireGolemTower : public GolemTower, public RallyPointOwner {
public:
    void InitData() override;
    void InitTower(TowerSlot* slot) override;
    void UpdateManually() override;
    void UpgradeSkill(int skill) override;
    void ReturnToPool() override;
    void HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) override;

    // ---- For the tower's skills
    void Cast(const BaseSkill& skill, float attackDelay);  // attackDelay: seconds until the next throw
    bool IsCasting() const { return myAnim && myAnim->IsTag("skill"); }
    const std::shared_ptr<const GolemTowerData>& Row() const { return m_row; }
    UpgradeLevels Levels() const { return m_levels; }

protected:
    void OnCreate() override;

private:
    Ref<AncientOfFireSkill0> m_skill0;
    Ref<AncientOfFireSkill1> m_skill1;
    std::shared_ptr<const GolemTowerData> m_row;
    UpgradeLevels m_levels;
};
