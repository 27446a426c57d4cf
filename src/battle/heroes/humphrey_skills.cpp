#include "design/skills/humphrey_skills.h"

#include "aimed_skill.h"
#include "battle/statuses/circle_buff.h"
#include "battle/statuses/cleansing_circle.h"
#include "humphrey.h"
#include "ids/effect_id.h"
#include "skill_area.h"
#include "stack_skill.h"

// Clean Slate: all who stand around him lose what weakens them, and are harder to hurt for a while. While he waits for
// the next time, his kills shorten it.
class HumphreySkill0 : public AimedSkill<&HumphreySkillData0::range, &HumphreySkillData0::region> {
public:
    EffectId::Value circle{}, guard{};  // the effects around him, and on each of them
    FIELDS(BaseHeroSkill, circle, guard)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        myHero->SetTriggerAnim("skill0");
        Invoke<&HumphreySkill0::ReadySkill0>(release);
        EndSkillAfterClip();
    }
    void ReadySkill0() {
        const auto* skill = Data<HumphreySkillData0>();
        if (!skill || myHero->isDead) return;
        myHero->PlaySkillSound(0);
        const Vec3 place = myHero->Position();
        auto* cleansing = EffectSpawner::GetEffect<CleansingCircle>(circle);
        cleansing->SetCleansing(skill->time, Reach(), LayerConstants::ALLY_ONLY, place, guard);
        cleansing->Init();
        if (CircleBuff* old = m_armor) old->PushEffect();
        m_armor = EffectSpawner::GetEffect<CircleBuff>(EffectId::AFFECT_STAT_NONE_EFFECT);
        m_armor->SetBuff(skill->time, Reach(), skill->value, skill->value, LayerConstants::ALLY_ONLY, place);
        m_armor->Init();
    }

protected:
    void OnStart() override { myHero->onKill.Add<&HumphreySkill0::HandleOnKill>(this); }

private:
    void HandleOnKill(const Hit&) {
        if (const auto* skill = Data<HumphreySkillData0>()) ShortenWait(skill->timePerTime);
    }
    LifeRef<CircleBuff> m_armor;
};
REGISTER_COMPONENT(HumphreySkill0)

// Low Note: after some blows one on the ground, which hurts and stuns around his target. His armor goes into it.
class HumphreySkill1 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill1)

    void Initialize() override { m_blows = 1; }
    bool CheckCondition() override {
        const auto* skill = Data<HumphreySkillData1>();
        return skill && float(m_blows) >= skill->value;
    }
    void PlaySkill() override {
        m_blows = 0;
        myHero->SetTriggerAnim("skill1");
        EndSkillAfterClip();
    }
    void ReadySkill1() {
        const auto* skill = Data<HumphreySkillData1>();
        if (!skill) return;
        const BaseUnit* enemy = myHero->target;
        const Vec3 place = enemy ? enemy->Position() : myHero->Position();
        myHero->Attack();
        myHero->PlaySkillSound(1);
        Effect::Show(effect, place).Fill(skill->region);
        float damage = myHero->GetDamageRandom() + myHero->armor;
        if (Chance::Range(0, 100) < myHero->critChance) damage += damage * myHero->critDamage / 100;
        StealLife(*myHero, damage);
        for (BaseEnemy* victim : EnemiesWithin(place, skill->region)) {
            victim->EventGetAttacked({damage, DamageType::PHYSICS, AttackType::AOE, myHero});
            Afflict::Stun(*victim, skill->time);
        }
    }

protected:
    void OnStart() override { myHero->onHeroDealDamageAttack.Add<&HumphreySkill1::CountBlow>(this); }

private:
    void CountBlow() { ++m_blows; }
    int m_blows = 1;
};
REGISTER_COMPONENT(HumphreySkill1)

// Rhythm: each kill makes him faster and gives him more of his victims' life. If he rises again on the spot, it goes
// on.
class HumphreySkill2 : public StackSkill {
protected:
    void OnStart() override {
        myHero->onKill.Add<&HumphreySkill2::HandleOnKill>(this);
        if (Humphrey* humphrey = myHero->As<Humphrey>()) humphrey->onRevive.Add<&HumphreySkill2::HandleOnRevive>(this);
    }
    float MaxStacks() const override {
        const auto* skill = Data<HumphreySkillData2>();
        return skill ? skill->stack : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<HumphreySkillData2>();
        const float part = skill ? skill->ratio * stacks : 0;
        myHero->ChangeAttackSpeed(this, 1 - part);
        myHero->lifeSteal.Add(this, part);
    }
    void OnDead() override {
        m_remembered = Stacks();
        StackSkill::OnDead();
    }

private:
    void HandleOnRevive(bool isRevive) {
        if (isRevive) SetStacks(m_remembered);
        m_remembered = 0;
    }
    float m_remembered = 0;
};
REGISTER_COMPONENT(HumphreySkill2)

// Second Verse: he may get up again where he fell, without waiting.
class HumphreySkill3 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

protected:
    void OnStart() override { myHero->onGetKilled.Add<&HumphreySkill3::HandleOnGetKilled>(this); }

private:
    void HandleOnGetKilled(const Hit&) {
        const auto* skill = Data<HumphreySkillData3>();
        if (!skill) return;
        m_rising.Stop();  // from an earlier death, from which somebody else has raised him
        if (Effect* halo = m_halo) halo->End();
        if (Chance::GetBool(skill->ratio / 100)) m_rising = Start(Reviving());
        else Tell(false);
    }
    Routine Reviving() {
        constexpr float kLiesThere = 3, kUntilHeRises = 1.5f;
        co_await Seconds(kLiesThere);
        if (!myHero->isDead) co_return;
        m_halo = &Effect::Show(effect, myHero->Position());
        myHero->PlaySkillSound(3);
        co_await Seconds(kUntilHeRises);
        if (Effect* halo = m_halo) halo->End();
        if (!myHero->isDead) co_return;
        myHero->Revive();
        myHero->SetTriggerAnim("born");
        Tell(true);
    }
    void Tell(bool isRevive) {
        if (Humphrey* humphrey = myHero->As<Humphrey>()) humphrey->CallOnRevive(isRevive);
    }
    LifeRef<Effect> m_halo;
    RoutineRef m_rising;
};
REGISTER_COMPONENT(HumphreySkill3)
