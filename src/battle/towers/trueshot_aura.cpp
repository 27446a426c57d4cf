#include "trueshot_aura.h"

#include "barrack_tower.h"
#include "battle/effects/effect_spawner.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/base_unit.h"
#include "battle/units/i_attack_range_listener.h"

REGISTER_COMPONENT(TrueshotAura)
REGISTER_COMPONENT(TrueshotAuraEffect)

void TrueshotAura::Init(float range, int level, int crit, float rangePercent) {
    m_critBonus = crit;
    m_rangePercentBonus = rangePercent;
    BaseAura::Init(range, level);
}

void TrueshotAura::ApplyAura(BaseUnit& unit) {
    auto* effect = EffectSpawner::GetEffect<TrueshotAuraEffect>(auraEffectId);
    effect->myAura = this;
    effect->priority = m_priority;
    effect->target = &unit;
    effect->critBonus = m_critBonus;
    effect->rangeMultiplier = 1 + m_rangePercentBonus / 100;
    effect->Init();
}

void TrueshotAuraEffect::SetBonus(int crit, float multiplier) {
    BaseUnit* tower = target;
    if (!tower) return;
    std::vector<BaseUnit*> shooters;  // the tower and the units on it
    tower->GetNode().GetAll(shooters);
    if (const BarrackTower* barracks = tower->As<BarrackTower>())
        shooters.insert(shooters.end(), barracks->troops.begin(), barracks->troops.end());
    for (BaseUnit* unit : shooters) unit->critChance.Add(this, float(crit));
    tower->attackRange.Multiply(this, multiplier);
    if (auto* ranged = tower->As<IAttackRangeListener>()) ranged->UpdateAttackRange();
}
