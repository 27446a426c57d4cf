#include "design/skills/humphrey_skills.h"

#include "aimed_skill.h"
#include "battle/statuses/armor_circle.h"
#include "battle/statuses/cleansing_circle.h"
#include "humphrey.h"
#include "ids/effect_id.h"
#include "skill_area.h"
#include "stack_skill.h"

// Clean Slate: removes debuffs from all allies in the circle, and raises their armor and resistance for a while. Kills
// shorten the cooldown.
class HumphreySkill0 : public AimedSkill<&HumphreySkillData0::range, &HumphreySkillData0::radius> {
public:
    EffectId::Value circle{}, allyEffect{};  // around Humphrey, and on each ally
    FIELDS(BaseHeroSkill, circle, allyEffect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        myHero->SetAnimation("skill0");
        Invoke<&HumphreySkill0::CleanseAllies>(effectDelay);
        EndSkillAfterClip();
    }
    void CleanseAllies() {
        const auto* skill = Data<HumphreySkillData0>();
        if (!skill || myHero->isDead) return;
        myHero->PlaySkillSound(0);
        const Vec3 place = myHero->Position();
        auto* cleansing = EffectSpawner::GetEffect<CleansingCircle>(circle);
        cleansing->SetCleansing(skill->duration, EffectRadius(), LayerConstants::ALLY_ONLY, place, allyEffect);
        cleansing->Init();
        if (ArmorCircle* old = m_armorBuff) old->ReturnToPool();
        m_armorBuff = EffectSpawner::GetEffect<ArmorCircle>(EffectId::AFFECT_STAT_NONE_EFFECT);
        m_armorBuff->SetBuff(skill->duration, EffectRadius(), skill->armorBonus, skill->armorBonus,
                             LayerConstants::ALLY_ONLY, place);
        m_armorBuff->Init();
    }

protected:
    void OnStart() override { myHero->onKill.Add<&HumphreySkill0::HandleOnKill>(this); }

private:
    void HandleOnKill(const Hit&) {
        if (const auto* skill = Data<HumphreySkillData0>()) ReduceCooldown(skill->cooldownReductionPerKill);
    }
    PooledRef<ArmorCircle> m_armorBuff;
};
REGISTER_COMPONENT(HumphreySkill0)

// Low Note: every few attacks, Humphrey damages and stuns all enemies around the target. His armor adds to the damage.
class HumphreySkill1 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, StrikeGround)

    void OnSpawn() override { m_hitCount = 1; }
    bool CanPlay() override {
        const auto* skill = Data<HumphreySkillData1>();
        return skill && float(m_hitCount) >= skill->blowCount;
    }
    void StrikeGround() {
        const auto* skill = Data<HumphreySkillData1>();
        if (!skill) return;
        const BaseUnit* enemy = myHero->target;
        const Vec3 place = enemy ? enemy->Position() : myHero->Position();
        m_hitCount = 0;
        myHero->Attack();  // counts as the first hit
        myHero->PlaySkillSound(1);
        Effect::Show(effect, place).FillCircle(skill->radius);
        float damage = myHero->RollDamage() + myHero->armor;
        if (Random::Range(0, 100) < myHero->critChance) damage += damage * myHero->critDamage / 100;
        StealLife(*myHero, damage);
        for (BaseEnemy* victim : EnemiesWithin(place, skill->radius)) {
            victim->ReceiveAttack({damage, DamageType::PHYSICS, AttackType::AOE, myHero});
            Afflict::Stun(*victim, skill->stunTime);
        }
    }

protected:
    void OnStart() override { myHero->onHeroAttackHit.Add<&HumphreySkill1::CountHit>(this); }

private:
    void CountHit() { ++m_hitCount; }
    int m_hitCount = 1;
};
REGISTER_COMPONENT(HumphreySkill1)

// Rhythm: each kill raises attack speed and life steal. The bonus survives if Humphrey revives himself.
class HumphreySkill2 : public StackSkill {
protected:
    void OnStart() override {
        myHero->onKill.Add<&HumphreySkill2::HandleOnKill>(this);
        if (Humphrey* humphrey = myHero->As<Humphrey>())
            humphrey->onSelfRevive.Add<&HumphreySkill2::HandleOnRevive>(this);
    }
    float MaxStacks() const override {
        const auto* skill = Data<HumphreySkillData2>();
        return skill ? skill->maxStacks : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<HumphreySkillData2>();
        const float part = skill ? skill->bonusPerStack * stacks : 0;
        myHero->ChangeAttackInterval(this, 1 - part);
        myHero->lifeSteal.Add(this, part);
    }
    void OnDeath() override {
        m_stacksBeforeDeath = Stacks();
        StackSkill::OnDeath();
    }

private:
    void HandleOnRevive(bool hasRevived) {
        if (hasRevived) SetStacks(m_stacksBeforeDeath);
        m_stacksBeforeDeath = 0;
    }
    float m_stacksBeforeDeath = 0;
};
REGISTER_COMPONENT(HumphreySkill2)

// Second Verse: a chance to revive in place shortly after death.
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
        m_revival.Stop();  // still running if another hero has revived Humphrey
        if (Effect* halo = m_halo) halo->End();
        if (Random::Roll(skill->reviveChance / 100)) m_revival = Start(Reviving());
        else NotifySelfRevive(false);
    }
    Routine Reviving() {
        constexpr float kReviveDelay = 3, kRiseTime = 1.5f;
        co_await Seconds(kReviveDelay);
        if (!myHero->isDead) co_return;
        m_halo = &Effect::Show(effect, myHero->Position());
        myHero->PlaySkillSound(3);
        co_await Seconds(kRiseTime);
        if (Effect* halo = m_halo) halo->End();
        if (!myHero->isDead) co_return;
        myHero->Revive();
        myHero->SetAnimation("born");
        NotifySelfRevive(true);
    }
    void NotifySelfRevive(bool hasRevived) {
        if (Humphrey* humphrey = myHero->As<Humphrey>()) humphrey->onSelfRevive.Raise(hasRevived);
    }
    PooledRef<Effect> m_halo;
    RoutineRef m_revival;
};
REGISTER_COMPONENT(HumphreySkill3)
