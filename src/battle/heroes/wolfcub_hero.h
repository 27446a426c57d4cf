#pragma once
#include "base_hero.h"

class SummonedData;

// One of Garrick's boys. Fights like a hero and may poison whom he bites, but takes no orders, learns nothing and does
// not get up again by himself.
class WolfcubHero : public BaseHero {
public:
    Event<WolfcubHero*> onDeath;  // his body has gone: he can be called again
    float poisonDamagePerSecond = 0, poisonRatio = 0, poisonTime = 0;

    void Summon(const SummonedData& data, const Vec3& place, int index);
    void SetNewRallyPoint(const Vec3& point) { OrderMove(point); }
    int GetIndex() const { return m_index; }  // his place in the pack

    void SelectUnit() override { BaseUnit::SelectUnit(); }
    std::string MyName() const override { return Ui::Get().texts.Get("hero/wolfcub_name"); }
    std::string GetUnitTagKey() const override { return "hero/wolfcub_tag"; }
    bool IsRealHero() const override { return false; }
    void StartMeleeAttack() override;
    void Attack() override;
    void Die() override;
    void Revive() override {}

private:
    void ReturnToPool();
    int m_index = 0;
};
