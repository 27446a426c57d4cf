#pragma once
#include "base_hero.h"

class SummonedData;

// A wolf cub that Garrick summons. It fights like a hero and may poison its target, but takes no orders from the
// player, gains no experience and does not revive.
class WolfcubHero : public BaseHero {
public:
    Event<WolfcubHero*> onDeath;  // raised when the body has disappeared and the cub can be summoned again
    float poisonDamagePerSecond = 0, poisonChance = 0, poisonTime = 0;

    void Summon(const SummonedData& data, const Vec3& place, int index);
    void SetNewRallyPoint(const Vec3& point) { OrderMove(point); }
    int GetIndex() const { return m_index; }  // selects the cub's position beside Garrick

    void SelectUnit() override { BaseUnit::SelectUnit(); }
    std::string MyName() const override { return Ui::Get().texts.Get("hero/wolfcub_name"); }
    std::string GetDescriptionKey() const override { return "hero/wolfcub_tag"; }
    bool IsRealHero() const override { return false; }
    void StartMeleeAttack() override;
    void Attack() override;
    void Die() override;
    void Revive() override {}

private:
    void ReturnToPool();
    int m_index = 0;
};
