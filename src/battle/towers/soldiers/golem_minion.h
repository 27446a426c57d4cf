#pragma once
#include "design/units/minion_data.h"
#include "soldier.h"

class AncientOfFireGolemTower;
class GolemTowerData;

// A small golem that a tower has called. The skill that called it keeps it, so it has no barracks and never waits among
// the soldiers. It comes out of the ground before it does anything, and explodes when it falls. It shares the player's
// upgrades of golems: stuns (one sooner), blows through armor, and each blow makes it faster for a while.
class GolemMinion : public Soldier {
public:
    OPERATIONS(Soldier, Explode)
    Delegate<GolemMinion*> onDeath;  // some time after it has fallen

    void Summon(const MinionData& data, const AncientOfFireGolemTower& tower, const Vec3& place, int index);
    void UpgradeLevel(const MinionData& data, const AncientOfFireGolemTower& tower);  // and healed
    int GetIndex() const { return m_index; }                                          // of its place
    void SetNewRallyPoint(const Vec3& point, bool isRallyFromTower) override;
    void ReturnToPool() override { onDeath(this); }
    void Attack() override;
    void Explode();
    float DamageBeforeArmour(const Hit& hit) override;
    std::string MyName() const override { return Ui::Get().texts.Get("tower/minion_name"); }
    std::string GetUnitTagKey() const override { return "tower/minion_tag_" + std::to_string(id); }
    bool CanBeRaised() const override { return false; }

protected:
    void HandleOnDealDamage(const Hit& hit) override;
    std::string ChooseAttackClip() const override;
    void PlayDeathSound() const override;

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
