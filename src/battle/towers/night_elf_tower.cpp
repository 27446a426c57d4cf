#include "night_elf_tower.h"

#include "archer_skills.h"
#include "battle/units/aura_spawner.h"
#include "trueshot_aura.h"

REGISTER_COMPONENT(NightElfTower)

void NightElfTower::OnUpgradeSkill(int skill) {
    constexpr float kUntilTheOldIsGone = 0.5f;
    ArcherTower::OnUpgradeSkill(skill);
    if (skill != 1) return;
    RemoveAura();
    Invoke<&NightElfTower::PlaceAura>(kUntilTheOldIsGone);
}

void NightElfTower::OnInactive() {
    RemoveAura();
    ArcherTower::OnInactive();
}

void NightElfTower::RemoveAura() {
    if (TrueshotAura* aura = m_currentAura) aura->DestroyAura();
    m_currentAura = nullptr;
}

void NightElfTower::PlaceAura() {
    const LearntSkill& learnt = mySkills[1];
    const auto* skill = learnt.Learnt<TrueshotAuraSkill>();
    auto* aura = skill ? AuraSpawner::GetAura<TrueshotAura>(myAura) : nullptr;
    if (!aura) return;
    const float percent = skill->rangePercentBonus[learnt.level];
    aura->GetNode().SetPosition(Position());
    aura->Init(this, maxAttackRange * (1 + percent / 100), learnt.level, skill->critChanceBonus[learnt.level], percent);
    m_currentAura = aura;
}
