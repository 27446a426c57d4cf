#include "base_hero_skill.h"

#include "base_hero.h"
#include "battle/battle_events.h"
#include "design/units/stat_limits.h"

REGISTER_COMPONENT(BaseHeroSkill)

void BaseHeroSkill::OnCreate() {
    if (!myHero) myHero = Get<BaseHero>();
}

void BaseHeroSkill::SetLevel(int level) {
    this->level = level;
    isReady = level >= 0;
    if (skillData) skillData->SetLevel(level);
}

void BaseHeroSkill::SetSkillData(std::shared_ptr<ISkillData> data, int level) {
    SetSkillData(std::move(data));
    SetLevel(level);
}

void BaseHeroSkill::PlaySkill(const Vec3&, const std::vector<BaseUnit*>&) {
    BattleEvents::HeroSkillCast.Raise(myHero->id);
    myHero->PlaySound(SoundType::VOICE_SKILL0);
}

ChargeRules BaseHeroSkill::GetChargeRules() const { return {level >= 0 && skillData ? skillData->cooldown : 0}; }

void BaseHeroSkill::ReduceCooldown(float seconds) {
    SkillCharges& charges = myHero->skillModule.charges;
    const float left = charges.SecondsLeft();
    if (seconds <= 0 || left <= StatLimits::MIN_REDUCED_COOLDOWN || myHero->isDead) return;
    charges.ReduceCooldownTo(StatLimits::ClampReducedCooldown(left - seconds));
}

void BaseHeroSkill::StartCooldown(float seconds) {
    isReady = false;
    Invoke<&BaseHeroSkill::EndCooldown>(seconds);
}

void BaseHeroSkill::StartClip(bool blocksDebuffs) {
    aimedEnemy = myHero->target.Get();
    myHero->SetAnimation("skill" + std::to_string(index));
    EndSkillAfterClip(blocksDebuffs);
}

// Only the latest skill decides when the hero can fight again.
void BaseHeroSkill::EndSkillAfterClip(bool blocksDebuffs) {
    for (BaseHeroSkill* skill : myHero->skillModule.AllSkills()) skill->StopAwaitingClip();
    m_endSkill = Start(AwaitingClip(blocksDebuffs));
}

void BaseHeroSkill::EndSkill() {
    StopAwaitingClip();
    if (myHero->myState == HeroState::SKILL) {
        myHero->SetState(HeroState::IDLE);
        myHero->canAttack = true;
    }
    myHero->skillModule.isSkillFinished = true;
}

void BaseHeroSkill::StopAwaitingClip() {
    m_endSkill.Stop();
    m_endSkill = {};
}

namespace {
struct ImmunityScope {  // blocks debuffs until the routine ends, in whatever way
    Ref<BaseHero> hero;
    explicit ImmunityScope(BaseHero* protectedHero) : hero(protectedHero) {
        if (hero) hero->AddDebuffImmunity();
    }
    ImmunityScope(const ImmunityScope&) = delete;
    ~ImmunityScope() {
        if (hero) hero->RemoveDebuffImmunity();
    }
};
}  // namespace

Routine BaseHeroSkill::AwaitingClip(bool blocksDebuffs) {
    constexpr float kLongest = 2;
    const ImmunityScope immunity(blocksDebuffs ? myHero.Get() : nullptr);
    myHero->skillModule.isSkillFinished = false;
    float time = 0;
    do {
        co_await NextFrame();
        if (myHero && myHero->myAnim->speed > 0) time += World::Get().clock.delta;  // the clip may be frozen
    } while (myHero && !myHero->myAnim->IsTag("idle") && time < kLongest);
    if (myHero) EndSkill();
}
