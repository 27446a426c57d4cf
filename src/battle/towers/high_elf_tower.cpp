#include "high_elf_tower.h"

#include "archer.h"
#include "archer_skills.h"

REGISTER_COMPONENT(HighElfTower)

void HighElfTower::InitTower(TowerSlot* slot) {
    m_isCasting = false;
    ArcherTower::InitTower(slot);
}

void HighElfTower::OnUnitEnteredRange(BaseUnit* enemy) {
    ArcherTower::OnUnitEnteredRange(enemy);
    UpdateArcherTarget();
}

void HighElfTower::OnUnitLeftRange(BaseUnit* enemy) {
    ArcherTower::OnUnitLeftRange(enemy);
    UpdateArcherTarget();
}

void HighElfTower::UpdateArcherTarget() {
    if (m_isCasting && target) myArchers[size_t(currentArcher)]->target = target;
}

void HighElfTower::UpdateManually() {
    if (m_isCasting) return;
    UnitSkill* unitSkill = mySkills.size() > 1 ? &mySkills[1] : nullptr;
    const auto* burst = unitSkill ? unitSkill->FindUnlocked<ComboShotSkill>() : nullptr;
    if (!burst || !unitSkill->isReady || isSilenced || !IsFreeToAttack() || !target || target->isDead)
        return ArcherTower::UpdateManually();
    m_isCasting = true;
    unitSkill->isReady = false;
    Archer& archer = *myArchers[size_t(currentArcher)];
    archer.target = target;
    archer.SetFacingRight(target->Position().x > Position().x);
    archer.myAnim->SetTrigger(burst->castClip);
    Invoke<&HighElfTower::EndBurst>(burst->duration[unitSkill->level]);
    Invoke<&HighElfTower::EndCooldown>(burst->cooldown[unitSkill->level]);
}

void HighElfTower::EndBurst() {
    m_isCasting = false;
    myArchers[size_t(currentArcher)]->myAnim->Play("idle");
}

void HighElfTower::EndCooldown() { mySkills[1].isReady = true; }
