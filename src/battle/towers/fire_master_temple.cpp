#include "fire_master_temple.h"

#include "battle/statuses/debuff_immunity.h"
#include "fire_master_mage.h"

REGISTER_COMPONENT(FireMasterTemple)

void FireMasterTemple::UpdateManually() {
    if (!IsFreeToAttack() || isSilenced || !TryCast()) MageTower::UpdateManually();
}

static bool ShouldSilence(const BaseUnit* unit) {
    return unit && !unit->isDead && !unit->isSilenced && !unit->Get<DebuffImmunity>() &&
           (unit->IsType(UnitType::BOSS) || unit->IsType(UnitType::CASTER));
}

BaseUnit* FireMasterTemple::FindSkillTarget(size_t skill) const {
    if (skill == kBigFireBall)
        return isReadyToAttack && target && !target->IsType(UnitType::FLY) ? target.Get() : nullptr;
    if (myMage->myAnim->IsTag("attack") || myMage->myAnim->IsTag("skill")) return nullptr;
    const auto caster = std::ranges::find_if(myRange->units, ShouldSilence);
    return caster == myRange->units.end() ? nullptr : caster->Get();
}

bool FireMasterTemple::TryCast() {
    auto* mage = myMage ? myMage->As<FireMasterMage>() : nullptr;
    for (size_t skill = 0; mage && skill < mySkills.size(); ++skill) {
        const UnitSkill& unitSkill = mySkills[skill];
        BaseUnit* victim = unitSkill.IsUnlocked() && unitSkill.isReady ? FindSkillTarget(skill) : nullptr;
        if (!victim || victim->isDead) continue;
        DelayAttack();
        mage->BeginSkill(*victim, unitSkill.skill->castClip);
        m_cooldowns.at(skill) = Start(CoolingDown(skill, unitSkill.skill->cooldown[size_t(unitSkill.level)]));
        return true;
    }
    return false;
}

Routine FireMasterTemple::CoolingDown(size_t skill, float seconds) {
    mySkills[skill].isReady = false;
    co_await Seconds(seconds);
    mySkills[skill].isReady = true;
}

void FireMasterTemple::EndCooldown(size_t skill) {
    m_cooldowns.at(skill).Stop();
    mySkills[skill].isReady = true;
}

void FireMasterTemple::ReturnToPool() {
    StopRoutines();
    MageTower::ReturnToPool();
}
