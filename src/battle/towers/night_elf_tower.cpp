#include "night_elf_tower.h"

#include "archer_skills.h"
#include "battle/units/aura_spawner.h"
#include "trueshot_aura.h"

REGISTER_COMPONENT(NightElfTower)

void NightElfTower::UpgradeSkill(int skill) {
    constexpr float kOldAuraEndTime = 0.5f;
    ArcherTower::UpgradeSkill(skill);
    if (skill != 1) return;
    RemoveAura();
    Invoke<&NightElfTower::PlaceAura>(kOldAuraEndTime);
}

void NightElfTower::ReturnToPool() {
    RemoveAura();
    ArcherTower::ReturnToPool();
}

void NightElfTower::RemoveAura() {
    if (TrueshotAura* aura = m_currentAura) aura->DestroyAura();
    m_currentAura = nullptr;
}

void NightElfTower::PlaceAura() {
    const UnitSkill& unitSkill = mySkills[1];
    const auto* skill = unitSkill.FindUnlocked<TrueshotAuraSkill>();
    auto* aura = skill ? AuraSpawner::GetAura<TrueshotAura>(auraId) : nullptr;
    if (!aura) return;
    const float percent = skill->rangePercentBonus[unitSkill.level];
    aura->GetNode().SetPosition(Position());
    aura->Init(maxAttackRange * (1 + percent / 100), unitSkill.level, skill->critChanceBonus[unitSkill.level], percent);
    m_currentAura = aura;
}
