#include "high_elf_tower.h"

#include "archer.h"
#include "archer_skills.h"

REGISTER_COMPONENT(HighElfTower)

void HighElfTower::InitTower(TowerPointController* point) {
    m_isCasting = false;
    ArcherTower::InitTower(point);
}

void HighElfTower::OnDetectEnemyInRange(BaseUnit* enemy) {
    ArcherTower::OnDetectEnemyInRange(enemy);
    PassTargetOn();
}

void HighElfTower::OnEnemyGetOutRange(BaseUnit* enemy) {
    ArcherTower::OnEnemyGetOutRange(enemy);
    PassTargetOn();
}

void HighElfTower::PassTargetOn() {
    if (m_isCasting && target) myArchers[size_t(currentArcher)]->target = target;
}

void HighElfTower::UpdateManually() {
    if (m_isCasting) return;
    LearntSkill* skills = mySkills.size() > 1 ? &mySkills[1] : nullptr;
    const auto* burst = skills ? skills->Learnt<ComboShotSkill>() : nullptr;
    if (!burst || !skills->isReady || isSilent || !CheckCanAttack() || !target || target->isDead)
        return ArcherTower::UpdateManually();
    m_isCasting = true;
    skills->isReady = false;
    Archer& archer = *myArchers[size_t(currentArcher)];
    archer.target = target;
    archer.SetFlip(target->Position().x > Position().x);
    archer.myAnim->SetTrigger(burst->trigger);
    Invoke<&HighElfTower::StopSkill>(burst->duration[skills->level]);
    Invoke<&HighElfTower::ReadyToSkill>(burst->cooldown[skills->level]);
}

void HighElfTower::StopSkill() {
    m_isCasting = false;
    myArchers[size_t(currentArcher)]->myAnim->Play("idle");
}

void HighElfTower::ReadyToSkill() { mySkills[1].isReady = true; }
