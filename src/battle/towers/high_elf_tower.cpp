#include "high_elf_tower.h"

#include "archer.h"
#include "archer_skills.h"

REGISTER_COMPONENT(HighElfTower)

void HighElfTower::InitTower(TowerSlot* slot) {
    m_isCasting = false;
    ArcherTower::InitTower(slot);
}

void HighElfTower::UpdateManually() {
    if (m_isCasting) return ContinueBurst();
    UnitSkill* unitSkill = mySkills.size() > 1 ? &mySkills[1] : nullptr;
    const auto* burst = unitSkill ? unitSkill->FindUnlocked<ComboShotSkill>() : nullptr;
    if (!burst || !unitSkill->isReady || isSilenced || !IsFreeToAttack() || !target || target->isDead)
        return ArcherTower::UpdateManually();
    m_isCasting = true;
    unitSkill->isReady = false;
    ContinueBurst();
    Invoke<&HighElfTower::EndBurst>(burst->duration[unitSkill->level]);
    Invoke<&HighElfTower::EndCooldown>(burst->cooldown[unitSkill->level]);
}

// The burst pauses during a stun, and while there is no living enemy.
void HighElfTower::ContinueBurst() {
    Archer& archer = *myArchers[size_t(currentArcher)];
    if (target) archer.AimAt(*target);
    const bool canShoot = IsFreeToAttack() && archer.target && !archer.target->isDead;
    archer.myAnim->Play(canShoot ? mySkills[1].skill->castClip : "idle");
}

void HighElfTower::EndBurst() {
    m_isCasting = false;
    myArchers[size_t(currentArcher)]->myAnim->Play("idle");
}

void HighElfTower::EndCooldown() { mySkills[1].isReady = true; }
