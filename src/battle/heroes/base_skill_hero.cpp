#include "base_skill_hero.h"

#include "base_hero.h"
#include "battle/battle_news.h"
#include "design/units/stat_limits.h"

REGISTER_COMPONENT(BaseSkillHero)

void BaseSkillHero::OnCreate() {
    if (!myHero) myHero = Get<BaseHero>();
}

void BaseSkillHero::SetData(int level) {
    this->level = level;
    isReady = level >= 0;
    if (dataAllLevelNew) dataAllLevelNew->SetLevel(level);
}

void BaseSkillHero::SetDataAllLevel(std::shared_ptr<ISkillData> data, int level) {
    SetDataAllLevel(std::move(data));
    SetData(level);
}

void BaseSkillHero::PlaySkill(const Vec3&, const std::vector<BaseUnit*>&) { BattleNews::HeroSkill.Raise(myHero->id); }

ChargeRules BaseSkillHero::GetChargeRules() const {
    return {level >= 0 && dataAllLevelNew ? dataAllLevelNew->cooldown : 0};
}

void BaseSkillHero::ShortenWait(float seconds) {
    SkillCharges& charges = myHero->skillModule.charges;
    const float left = charges.SecondsLeft();
    if (seconds <= 0 || left <= StatLimits::MIN_SKILL_COOLDOWN_REDUCE || myHero->isDead) return;
    charges.ShortenTo(StatLimits::ClampSkillCooldownReduction(left - seconds));
}

void BaseSkillHero::StartCooldown(float seconds) {
    isReady = false;
    Invoke<&BaseSkillHero::IReady>(seconds);
}

// Only the newest skill says when the hero is free again.
void BaseSkillHero::StartEndSkillCoroutine(bool isShielded) {
    for (BaseSkillHero* skill : myHero->skillModule.AllSkills()) skill->StopCoroutineEndSkill();
    m_endSkill = Start(IEEndSkill(isShielded));
}

void BaseSkillHero::StopCoroutineEndSkill() {
    m_endSkill.Stop();
    m_endSkill = {};
}

namespace {
struct Shield {  // as long as the routine runs, however it ends
    Ref<BaseHero> hero;
    explicit Shield(BaseHero* shielded) : hero(shielded) {
        if (hero) hero->Immune();
    }
    Shield(const Shield&) = delete;
    ~Shield() {
        if (hero) hero->RemoveImmune();
    }
};
}  // namespace

Routine BaseSkillHero::IEEndSkill(bool isShielded) {
    constexpr float kLongest = 2;
    const Shield shield(isShielded ? myHero.Get() : nullptr);
    myHero->skillModule.isPlaySkillFinish = false;
    float time = 0;
    do {
        co_await NextFrame();
        time += World::Get().clock.delta;
    } while (myHero && !myHero->myAnim->IsTag("idle") && time < kLongest);
    if (!myHero) co_return;
    if (myHero->myState == StateUnit::SKILL) {
        myHero->SetState(StateUnit::IDLE);
        myHero->canAttack = true;
    }
    myHero->skillModule.isPlaySkillFinish = true;
}

void BaseSkillHero::EndSkill() {
    StopCoroutineEndSkill();
    myHero->skillModule.isPlaySkillFinish = true;
    myHero->SetState(StateUnit::IDLE);
    myHero->canAttack = true;
}
