#include "fire_master_temple.h"

#include "fire_master_mage.h"

REGISTER_COMPONENT(FireMasterTemple)

static bool IsWorthSilence(const BaseUnit& unit) {
    return unit.IsType(UnitType::BOSS) || unit.IsType(UnitType::CASTER);
}

void FireMasterTemple::OnDetectEnemyInRange(BaseUnit* enemy) {
    MageTower::OnDetectEnemyInRange(enemy);
    if (IsWorthSilence(*enemy) && !IsWorthSilence(*target)) target = enemy;
}

void FireMasterTemple::UpdateManually() {
    const bool canCast = CheckCanAttack() && readyToAttack && !isSilent && target && !target->isDead;
    if (!canCast || !TryCast()) MageTower::UpdateManually();
}

bool FireMasterTemple::CheckSkillCondition(size_t slot) const {
    const LearntSkill& skills = mySkills[slot];
    if (!skills.CheckUnlocked() || !skills.isReady) return false;
    if (slot == kBigFireBall) return !target->IsType(UnitType::FLY);
    return IsWorthSilence(*target) && !target->isSilent;
}

bool FireMasterTemple::TryCast() {
    auto* master = myMage ? myMage->As<FireMasterMage>() : nullptr;
    for (size_t slot = 0; master && slot < mySkills.size(); ++slot) {
        if (!CheckSkillCondition(slot)) continue;
        const LearntSkill& skills = mySkills[slot];
        readyToAttack = false;
        master->BeginSkill(*target, skills.skill->trigger);
        Start(CoolingDown(slot, skills.skill->cooldown[size_t(skills.level)]));
        return true;
    }
    return false;
}

Routine FireMasterTemple::CoolingDown(size_t slot, float seconds) {
    mySkills[slot].isReady = false;
    co_await Seconds(seconds);
    mySkills[slot].isReady = true;
}

void FireMasterTemple::OnInactive() {
    StopRoutines();
    MageTower::OnInactive();
}
