#include "fire_master_temple.h"

#include "battle/statuses/refuses_debuffs.h"
#include "fire_master_mage.h"

REGISTER_COMPONENT(FireMasterTemple)

void FireMasterTemple::UpdateManually() {
    if (!CheckCanAttack() || isSilent || !TryCast()) MageTower::UpdateManually();
}

static bool IsWorthSilence(const BaseUnit* unit) {
    return unit && !unit->isDead && !unit->isSilent && !unit->Get<RefusesDebuffs>() &&
           (unit->IsType(UnitType::BOSS) || unit->IsType(UnitType::CASTER));
}

BaseUnit* FireMasterTemple::VictimOf(size_t slot) const {
    if (slot == kBigFireBall) return readyToAttack && target && !target->IsType(UnitType::FLY) ? target.Get() : nullptr;
    if (myMage->myAnim->IsTag("attack") || myMage->myAnim->IsTag("skill")) return nullptr;
    const auto caster = std::ranges::find_if(myRange->list, IsWorthSilence);
    return caster == myRange->list.end() ? nullptr : caster->Get();
}

bool FireMasterTemple::TryCast() {
    auto* master = myMage ? myMage->As<FireMasterMage>() : nullptr;
    for (size_t slot = 0; master && slot < mySkills.size(); ++slot) {
        const LearntSkill& skills = mySkills[slot];
        BaseUnit* victim = skills.IsLearnt() && skills.isReady ? VictimOf(slot) : nullptr;
        if (!victim || victim->isDead) continue;
        HoldAttack();
        master->BeginSkill(*victim, skills.skill->trigger);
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
