#pragma once
#include "design/units/minion_data.h"
#include "soldier.h"

class AncientOfFireGolemTower;
class GolemTowerData;

// A small golem without a barracks. AncientOfFireSkill0, not SoldierSpawner, summons and pools the golems. A golem
// cannot act while it rises from the ground, and explodes when it dies. The player's golem upgrades apply: stuns (one
// upgrade level earlier than for towers), ignored armor, and more attack speed with each attack.
class GolemMinion : public Soldier {
public:
    OPERATIONS(Soldier, Explode)
    Delegate<GolemMinion*> onDeath;  // called when the dead golem can be summoned again

    void Summon(const MinionData& data, const AncientOfFireGolemTower& tower, const Vec3& place, int index);
    void UpgradeLevel(const MinionData& data, const AncientOfFireGolemTower& tower);  // also restores full health
    int GetIndex() const { return m_index; }  // of its position at the rally point
    void SetNewRallyPoint(const Vec3& point) override;
    void ReturnToPool() override { onDeath(this); }
    void Attack() override;
    void Explode();
    float DamageBeforeArmor(const Hit& hit) override;
    std::string MyName() const override { return Ui::Get().texts.Get("tower/minion_name"); }
    std::string GetDescriptionKey() const override { return "tower/minion_tag_" + std::to_string(id); }
    bool CanBeRaised() const override { return false; }

protected:
    void HandleOnDealDamage(const Hit& hit) override;

private:
    bool IsSummoning() const { return myAnim && myAnim->IsPlaying("summon"); }
    void DelayRally(const Vec3& point);
    void Rally();
    void OnExplosion(BaseUnit* enemy);
    MinionData m_data;
    std::shared_ptr<const GolemTowerData> m_towerRow;
    UpgradeLevels m_levels;
    int m_index = 0;
    Vec3 m_rallyPoint;
};
