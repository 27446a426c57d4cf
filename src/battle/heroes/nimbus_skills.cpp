#include "design/skills/nimbus_skills.h"

#include "aimed_skill.h"
#include "battle/statuses/anti_debuff_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/scoped_effect.h"
#include "skill_area.h"
#include "stats_skill.h"

// Local Showers: a storm that repeatedly damages the enemies in a circle. It slows each of them once, which also
// shortens the cooldown.
class NimbusSkill0 : public AimedSkill<&NimbusSkillData0::range, &NimbusSkillData0::radius> {
public:
    BulletId::Value cloud{};  // only a picture; Strike deals the damage
    FIELDS(BaseHeroSkill, cloud)
    OPERATIONS(BaseHeroSkill, StartRain)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        ProtectCastFor(0.8f);
        EndSkillAfterClip();
    }
    void StartRain() {
        if (!Data<NimbusSkillData0>()) return;
        myHero->PlaySkillSound(0);
        Start(Raining(m_targetPosition));
    }

private:
    Routine Raining(Vec3 place) {
        constexpr int kStrikes = 8;
        constexpr float kStrikeInterval = 0.25f;
        const ScopedEffect cloudEffect(Effect::Launch(cloud, place).FillCircle(EffectRadius()));
        std::vector<const BaseEnemy*> hitEnemies;
        for (int i = 0; i < kStrikes; ++i) {
            Strike(place, 1.0f / kStrikes, hitEnemies);
            co_await Seconds(kStrikeInterval);
        }
    }
    void Strike(const Vec3& place, float share, std::vector<const BaseEnemy*>& hitEnemies) {
        const auto* skill = Data<NimbusSkillData0>();
        const float damage = skill->damage + skill->resistanceRatio * myHero->resistance;
        for (BaseEnemy* enemy : EnemiesWithin(place, EffectRadius())) {
            enemy->ReceiveAttack({damage * share, skill->damageType, AttackType::AOE, myHero});
            if (std::ranges::find(hitEnemies, enemy) != hitEnemies.end()) continue;
            hitEnemies.push_back(enemy);
            Afflict::Slow(*enemy, skill->slowFraction * 100, skill->slowDuration);
            ReduceCooldown(skill->cooldownReductionPerHit);
        }
    }
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(NimbusSkill0)

// Barometer: resistance raises damage, and damage raises the critical chance.
class NimbusSkill1 : public StatsSkill {};
REGISTER_COMPONENT(NimbusSkill1)

// Silver Lining: a deadly hit does not kill Nimbus, but makes him stronger and immortal for a while, without debuffs.
class NimbusSkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    void OnSpawn() override {
        CancelInvoke();
        m_isActive = false;
        SetBonus(0);
        isReady = level >= 0;
    }
    void PlaySkill() override {
        const auto* skill = Data<NimbusSkillData2>();
        if (!skill) return;
        PreventDeath();  // before RemoveDebuffs, since debuffs end differently on a dead unit
        if (m_isActive) return;
        m_isActive = true;
        SetBonus(skill->attackBonus * myHero->maxRangedDamage);
        if (!myHero->myAnim->IsTag("skill")) myHero->SetAnimation("skill2");  // would cut off a cast before its effect
        myHero->RemoveDebuffs();  // the end of a stun also carries out a postponed order
        Invoke<&NimbusSkill2::EndEffect>(skill->immortalDuration);
        myHero->PlaySkillSound(2);
        auto* immunity = EffectSpawner::GetEffect<AntiDebuffEffect>(effect);
        immunity->SetData(myHero, skill->immortalDuration);
        immunity->Init();
    }

private:
    void PreventDeath() {
        if (!myHero->isDead) return;
        myHero->isDead = false;
        myHero->SetHealth(Data<NimbusSkillData2>()->minHp);
    }
    void SetBonus(float bonus) {
        for (Stat* damage : myHero->DamageStats()) damage->Add(this, bonus);
    }
    void EndEffect() {
        m_isActive = false;
        SetBonus(0);
        StartCooldown(Data<NimbusSkillData2>()->cooldown);
    }
    bool m_isActive = false;
};
REGISTER_COMPONENT(NimbusSkill2)

// Thunderclap: an attack may become a lightning strike that also deals a part of the target's maximum health.
class NimbusSkill3 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, StrikeLightning)

    void OnSpawn() override { isReady = false; }
    bool CanPlay() override { return isReady && myHero->target; }
    void StrikeLightning() {
        const auto* skill = Data<NimbusSkillData3>();
        const BaseUnit* target = aimedEnemy;
        if (!skill || !target) return;
        isReady = false;
        const Vec3 place = target->Position();
        const float damage = m_damage + target->maxHealth * skill->targetHealthRatio;
        myHero->PlaySkillSound(3);
        Effect::Show(effect, place).FillCircle(skill->radius);
        for (BaseEnemy* enemy : EnemiesWithin(place, skill->radius))
            myHero->LaunchAttack({damage, skill->damageType, AttackType::AOE, myHero, enemy});
    }

protected:
    void OnStart() override { myHero->onHeroBeginAttack.Add<&NimbusSkill3::HandleOnHeroBeginAttack>(this); }

private:
    void HandleOnHeroBeginAttack() {
        const auto* skill = Data<NimbusSkillData3>();
        if (!skill || isReady) return;
        m_damage = myHero->RollRangedDamage();
        const float steps = m_damage / std::max(skill->attackStep, 1.f);
        isReady = Random::Roll(skill->baseChance + steps * skill->chancePerAttackStep);
    }
    float m_damage = 0;
};
REGISTER_COMPONENT(NimbusSkill3)
