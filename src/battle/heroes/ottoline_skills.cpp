#include "design/skills/ottoline_skills.h"

#include "battle/battle_events.h"
#include "battle/missiles/big_magic_ball.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "magic_mark_effect.h"
#include "ottoline.h"
#include "skill_area.h"
#include "stack_skill.h"

// Thesis: throws a large ball at the chosen position. Ottoline goes on channelling until the last charge is spent.
class OttolineSkill0 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    FIELDS(BaseHeroSkill, missile)

    ChargeRules GetChargeRules() const override {
        const auto* skill = Data<OttolineSkillData0>();
        return skill ? ChargeRules{skill->cooldown, skill->maxCharges, skill->secondsBetweenUses} : ChargeRules{};
    }
    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>&) override {
        BattleEvents::HeroSkillCast.Raise(myHero->id);  // without the voice line, which StartChannelling has played
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        Invoke<&OttolineSkill0::ThrowBall>(effectDelay);
    }
    float EffectRadius() const override {
        const auto* skill = Data<OttolineSkillData0>();
        return skill ? skill->radius : 0;
    }
    void ThrowBall() {
        const auto* skill = Data<OttolineSkillData0>();
        Ottoline* ottoline = myHero->As<Ottoline>();
        if (!skill || myHero->isDead || !ottoline) return;
        constexpr float kFlightTime = 0.7f;
        myHero->PlaySkillSound(0);
        if (BigMagicBall* ball = BulletSpawner::GetBullet<BigMagicBall>(missile, ottoline->FirePoint())) {
            const float damage = std::max(skill->baseDamage + skill->attackRatio * myHero->maxRangedDamage, 0.f);
            ball->Init(damage, skill->damageType, EffectRadius(), kFlightTime, myHero, m_targetPosition);
        }
        const bool isLast = std::exchange(ottoline->isLastChargeSpent, false);
        if (isLast || !myHero->isPlayerControlled) EndSkillAfterClip();
    }

private:
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(OttolineSkill0)

// Circle of Critics: damages the target and all enemies around it. Each kill raises Ottoline's damage.
class OttolineSkill1 : public StackSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, StrikeArea)

    bool CanPlay() override { return isReady && myHero->isShooting; }
    void StrikeArea() {
        const auto* skill = Data<OttolineSkillData1>();
        const BaseUnit* target = aimedEnemy;
        if (!skill || !target) return;
        StartCooldown(skill->cooldown);
        const Vec3 place = target->Position();
        myHero->PlaySkillSound(1);
        Effect::Show(effect, place).FillCircle(skill->radius);
        const float damage = skill->baseDamage + skill->resistanceRatio * myHero->resistance;
        for (BaseEnemy* enemy : EnemiesWithin(place, skill->radius)) {
            enemy->ReceiveAttack({damage, skill->damageType, AttackType::AOE, myHero});
            if (enemy->isDead) AddStack();
        }
    }

protected:
    float MaxStacks() const override {
        const auto* skill = Data<OttolineSkillData1>();
        return skill ? skill->maxAttackBonusStacks : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<OttolineSkillData1>();
        const float bonus = skill ? skill->attackBonusByKill * stacks : 0;
        for (Stat* damage : myHero->DamageStats()) damage->Add(this, bonus);
    }
};
REGISTER_COMPONENT(OttolineSkill1)

// Footnotes: Ottoline's damage marks enemies for a while. Those that die with the mark explode.
class OttolineSkill2 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

protected:
    void OnStart() override { myHero->onDealDamage.Add<&OttolineSkill2::HandleOnDealDamage>(this); }

private:
    void HandleOnDealDamage(const Hit& hit) {
        const auto* skill = Data<OttolineSkillData2>();
        if (!skill || !hit.victim) return;
        auto* mark = EffectSpawner::GetEffect<MagicMarkEffect>(effect);
        mark->SetMagicMarkData(hit.victim, skill->damage, skill->damageType, skill->radius, skill->duration, myHero);
        mark->Init();
    }
};
REGISTER_COMPONENT(OttolineSkill2)

// Red Ink: for a while after a kill, Ottoline's damage slows enemies. At any time, area damage may set them on fire.
class OttolineSkill3 : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override { StopSlowing(); }

protected:
    void OnStart() override {
        myHero->onKill.Add<&OttolineSkill3::HandleOnKill>(this);
        myHero->onDealDamage.Add<&OttolineSkill3::HandleOnDealDamage>(this);
    }

private:
    void HandleOnKill(const Hit&) {
        const auto* skill = Data<OttolineSkillData3>();
        if (!skill) return;
        m_isSlowing = true;
        Invoke<&OttolineSkill3::StopSlowing>(skill->duration);
    }
    void StopSlowing() { m_isSlowing = false; }
    void HandleOnDealDamage(const Hit& hit) {
        const auto* skill = Data<OttolineSkillData3>();
        if (!skill || !hit.victim || hit.victim->isDead) return;
        if (m_isSlowing) Afflict::Slow(*hit.victim, skill->slowFraction * 100, skill->slowTime);
        const float steps = myHero->resistance / std::max(skill->resistanceStep, 1.f);
        const float chance = skill->baseChance + skill->chancePerResistanceStep * steps;
        if (hit.attackType == AttackType::AOE && Random::Roll(chance))
            Afflict::Burn(*hit.victim, skill->igniteDamagePerSecond * hit.victim->maxHealth, skill->igniteTime, myHero);
    }
    bool m_isSlowing = false;
};
REGISTER_COMPONENT(OttolineSkill3)
