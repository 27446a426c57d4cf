#include "design/skills/rory_skills.h"

#include "aimed_skill.h"
#include "battle/missiles/areas/armor_reduction.h"
#include "battle/missiles/areas/damage_fan.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/piercing_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/scoped_effect.h"
#include "rory.h"
#include "skill_area.h"

// Rory's skills are stronger while he is powered up.
static bool IsPoweredUp(const BaseHero& hero) {
    const Rory* rory = hero.As<Rory>();
    return rory && rory->isPoweredUp;
}

// Five Stripes: throws slashes of fire, one after another, that damage and burn every enemy in their way.
class RorySkill0 : public AimedSkill<&RorySkillData0::flyDistance> {
public:
    BulletId::Value missile{};
    EffectId::Value impact{};
    FIELDS(BaseHeroSkill, missile, impact)

    int IconIndex() const override { return IsPoweredUp(*myHero); }
    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        const auto* skill = Data<RorySkillData0>();
        if (!skill) return;
        m_targetPosition = position;
        m_isPoweredUp = IsPoweredUp(*myHero);
        const float attackDamage = myHero->RollDamage() * skill->attackPercent / 100;
        m_damage = ((m_isPoweredUp ? skill->poweredDamage : skill->damage) + attackDamage) / kSlashes;
        myHero->SetAnimation("skill0");
        m_remainingSlashes = kSlashes;
        InvokeRepeating<&RorySkill0::Slash>(effectDelay, kSlashInterval);
        myHero->PlaySkillSound(0);
        EndSkillAfterClip();
    }

    float EffectRadius() const override {  // half the width of the slashes
        const auto* skill = Data<RorySkillData0>();
        return !skill ? 0 : IsPoweredUp(*myHero) ? skill->poweredRadius : skill->radius;
    }

private:
    static constexpr int kSlashes = 5;
    static constexpr float kSlashInterval = 0.1f;
    void Slash() {
        const auto* skill = Data<RorySkillData0>();
        --m_remainingSlashes;
        if (m_remainingSlashes <= 0 || myHero->isDead) CancelInvoke<&RorySkill0::Slash>();
        if (!skill || myHero->isDead) return;
        PiercingBullet* slash = BulletSpawner::GetBullet<PiercingBullet>(missile, myHero->EffectPoint());
        if (!slash) return;
        constexpr float kFlyOn = 1.7f;  // through the crowd whose edge the player aimed at
        slash->flyDistance = kFlyOn * skill->flyDistance;
        slash->Init(0, m_targetPosition + myHero->effectPoint, myHero, Bind<&RorySkill0::HandleOnDetectEnemy>(this),
                    m_isPoweredUp ? skill->poweredRadius : skill->radius);
    }
    void HandleOnDetectEnemy(const Hit& hit) {
        const auto* skill = Data<RorySkillData0>();
        hit.victim->ReceiveAttack({m_damage, skill->damageType, AttackType::DAMAGE_OVER_TIME, myHero});
        const auto turn = float(World::Get().clock.frame);  // spreads the hits of the slashes
        Effect::Show(impact, hit.victim->DrawnEffectPoint() + Vec2{std::cos(turn), std::sin(turn)} * 0.1f);
        Afflict::Burn(*hit.victim, skill->burnPercentPerSecond / 100 * hit.victim->maxHealth,
                      m_isPoweredUp ? skill->poweredBurnTime : skill->burnTime, myHero);
    }
    Vec3 m_targetPosition;
    int m_remainingSlashes = 0;
    float m_damage = 0;  // of each slash
    bool m_isPoweredUp = false;
};
REGISTER_COMPONENT(RorySkill0)

// Big Voice: stuns the enemies ahead and reduces their armor for a while.
class RorySkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, Roar)

    void Roar() {
        const auto* skill = Data<RorySkillData1>();
        if (!skill) return;
        StartCooldown(skill->cooldown);
        const bool isPoweredUp = IsPoweredUp(*myHero);
        const Vec2 ahead = myHero->movementModule->Direction();  // his enemy may stand far above or below him
        const float angle = (ahead * -1).Angle();                // the pictures point left
        myHero->PlaySkillSound(1);
        constexpr float kPoweredSize = 1.4f;
        Effect::Show(effect, myHero->EffectHeadPoint(), (isPoweredUp ? kPoweredSize : 1) * skill->radius)
            .SetAngle(angle);
        Effect::Show(EffectId::AHEAD_FIRE, myHero->Position()).FillCircle(skill->radius).SetAngle(angle);
        constexpr float kAngle = 62;
        if (auto* roar = BulletSpawner::GetBullet<DamageFan>(BulletId::ROAR))
            roar->Init(skill->radius, kAngle, ahead,
                       {.damage = skill->damage,
                        .type = skill->damageType,
                        .position = myHero->Position(),
                        .shooter = myHero,
                        .onHit = Bind<&RorySkill1::WeakenVictim>(this)});
    }

private:
    void WeakenVictim(BaseUnit* victim) {
        const auto* skill = Data<RorySkillData1>();
        if (!skill || victim->isDead) return;
        const bool isPoweredUp = IsPoweredUp(*myHero);
        const float time = isPoweredUp ? skill->poweredStunTime : skill->stunTime;
        const float reduction = isPoweredUp ? skill->poweredArmorReduction : skill->armorReduction;
        Afflict::Stun(*victim, time);
        if (auto* armor = BulletSpawner::GetBullet<ArmorReduction>(BulletId::REDUCE_ARMOR_RESISTANCE))
            armor->SetData(reduction, reduction, {victim}, time);
    }
};
REGISTER_COMPONENT(RorySkill1)

// Crowd Pleaser: raises damage and critical chance for each enemy nearby.
class RorySkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override {
        constexpr float kCheckInterval = 0.25f;
        if (level >= 0) InvokeRepeating<&RorySkill2::UpdateBonus>(kCheckInterval, kCheckInterval);
    }

protected:
    void OnStart() override { myHero->onGetKilled.Add<&RorySkill2::HandleOnGetKilled>(this); }

private:
    void HandleOnGetKilled(const Hit&) { SetBonus(0, 0); }
    void UpdateBonus() {
        const auto* skill = Data<RorySkillData2>();
        if (!skill || myHero->isDead) return;
        const auto enemyCount = float(EnemiesWithin(myHero->Position(), skill->radius).size());
        const bool isPoweredUp = IsPoweredUp(*myHero);
        SetBonus(int((isPoweredUp ? skill->poweredCritChancePerEnemy : skill->critChancePerEnemy) * enemyCount),
                 (isPoweredUp ? skill->poweredDamagePerEnemy : skill->damagePerEnemy) * enemyCount);
    }
    void SetBonus(int critBonus, float damageBonus) {
        for (Stat* damage : {&myHero->minDamage, &myHero->maxDamage}) damage->Add(this, damageBonus);
        myHero->critChance.Add(this, float(critBonus));
    }
};
REGISTER_COMPONENT(RorySkill2)

// Full Tiger: kills fill the gauge. When full, it makes Rory faster and all his skills stronger until it has run down.
class RorySkill3 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value powerUpEffect{};  // shown while powered up
    FIELDS(BaseHeroSkill, powerUpEffect)

    void OnSpawn() override {
        const auto* skill = Data<RorySkillData3>();
        m_rory = myHero->As<Rory>();
        if (!skill || !m_rory) return;
        StackBar& bar = *m_rory->stackBar;
        bar.GetNode().SetActive(true);
        bar.maxStacks = skill->maxStacks;
        bar.SetStacks(0);
    }
    bool CanPlay() override { return isReady && m_rory && m_rory->stackBar->IsFull(); }
    void PlaySkill() override {
        const auto* skill = Data<RorySkillData3>();
        StartClip();
        myHero->PlaySkillSound(3);
        StartCooldown(skill->duration);
        const float speedFactor = 1 + skill->speedPercent / 100;
        myHero->ChangeAttackInterval(this, 1 / speedFactor);
        myHero->ChangeMoveSpeed(this, speedFactor);
        m_rory->SetPoweredUp(true);
        m_powerUpEffect = ScopedEffect(powerUpEffect, myHero->GetNode(), myHero->HeightRatio());
        m_rory->stackBar->AnimateTo(0, skill->duration);
        Invoke<&RorySkill3::RemoveBuff>(skill->duration);
    }

protected:
    void OnStart() override {
        myHero->onKill.Add<&RorySkill3::HandleOnKill>(this);
        myHero->onGetKilled.Add<&RorySkill3::HandleOnGetKilled>(this);
    }

private:
    void HandleOnKill(const Hit&) {
        if (level >= 0 && m_rory) m_rory->AddStack();
    }
    void HandleOnGetKilled(const Hit&) {
        if (!m_rory) return;
        RemoveBuff();
        m_rory->stackBar->SetStacks(0);
        isReady = level >= 0;
    }
    void RemoveBuff() {
        if (!m_rory->isPoweredUp) return;
        if (myHero->myState == HeroState::MOVE) return Invoke<&RorySkill3::RemoveBuff>(0.05f);  // retry after the move
        CancelInvoke();
        isReady = true;
        m_powerUpEffect.End();
        myHero->ChangeAttackInterval(this, 1);
        myHero->ChangeMoveSpeed(this, 1);
        m_rory->SetPoweredUp(false);
        m_rory->stackBar->SetStacks(0);
    }
    Ref<Rory> m_rory;
    ScopedEffect m_powerUpEffect;
};
REGISTER_COMPONENT(RorySkill3)
