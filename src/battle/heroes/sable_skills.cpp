#include "design/skills/sable_skills.h"

#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/piercing_bullet.h"
#include "battle/statuses/sable_mark_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "sable.h"
#include "skill_area.h"
#include "stack_skill.h"

// Out of the Ink: sends out shadows in all directions and turns Sable into a shadow for a while. In this form
// Sable takes less damage, accepts no debuffs, and gains health with each kill.
class SableSkill0 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    EffectId::Value smoke{}, impact{};
    FIELDS(BaseHeroSkill, missile, smoke, impact)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        myHero->SetAnimation("skill0");
        Invoke<&SableSkill0::ReleaseShadows>(effectDelay);
        EndSkillAfterClip();
    }
    void ReleaseShadows() {
        const auto* skill = Data<SableSkillData0>();
        if (!skill) return;
        myHero->PlaySkillSound(0);
        Effect::Show(smoke, myHero->EffectPoint());
        if (!myHero->isDead) {  // a dead Sable still releases the shadows
            SetShadow(true);
            Invoke<&SableSkill0::EndShadow>(skill->shadowTime);
        }

        m_hitEnemies.clear();
        const Vec3 start = myHero->EffectPoint();
        for (int i = 0; i < int(skill->shadowCount); ++i) {
            const float angle = float(i) * 2 * std::numbers::pi_v<float> / skill->shadowCount;
            PiercingBullet* shadow = BulletSpawner::GetBullet<PiercingBullet>(missile, start);
            if (!shadow) break;
            shadow->Init(0, start + Vec3{std::cos(angle), std::sin(angle), 0}, myHero,
                         Bind<&SableSkill0::HandleCollision>(this));
        }
    }

protected:
    void OnStart() override {
        myHero->onGetKilled.Add<&SableSkill0::HandleOnGetKilled>(this);
        myHero->onKill.Add<&SableSkill0::HandleOnKill>(this);
    }

private:
    void HandleCollision(const Hit& hit) {
        const auto* skill = Data<SableSkillData0>();
        if (hit.victim->IsType(UnitType::FLY) ||
            std::find(m_hitEnemies.begin(), m_hitEnemies.end(), hit.victim) != m_hitEnemies.end())
            return;
        m_hitEnemies.push_back(hit.victim);
        Effect::Show(impact, hit.victim->DrawnEffectPoint()).SetFacingRight(myHero->IsFacingRight());
        const float damage = skill->damagePerShadow + hit.victim->maxHealth * skill->targetHealthRatio;
        hit.victim->ReceiveAttack({damage, skill->damageShadowType, AttackType::MELEE, myHero});
    }
    void SetShadow(bool isShadow) {
        const auto* skill = Data<SableSkillData0>();
        if (isShadow == m_isShadow) return;
        m_isShadow = isShadow;
        myHero->ChangeDamageTaken(this, isShadow ? -skill->damageReduction : 0, DamageChangeType::ANY);
        if (isShadow) {
            myHero->RemoveDebuffs();
            myHero->AddDebuffImmunity();
        } else {
            myHero->RemoveDebuffImmunity();
        }
        if (Sable* sable = myHero->As<Sable>(); sable && !sable->isDead) sable->SetShadow(isShadow);
    }
    void EndShadow() { SetShadow(false); }
    void HandleOnGetKilled(const Hit&) {
        CancelInvoke<&SableSkill0::EndShadow>();
        SetShadow(false);
    }
    void HandleOnKill(const Hit&) {
        if (!m_isShadow) return;
        const float healthGain = Data<SableSkillData0>()->hpIncreaseBySkill;
        myHero->maxHealth += healthGain;
        myHero->SetHealth(myHero->health + healthGain);
    }
    std::vector<PooledRef<BaseUnit>> m_hitEnemies;  // each shadow volley hits an enemy once
    bool m_isShadow = false;
};
REGISTER_COMPONENT(SableSkill0)

// Signature: every few attacks, Sable strikes all enemies around her and marks them. Marked enemies are poisoned and
// take more damage.
class SableSkill1 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value circle{};
    FIELDS(BaseHeroSkill, circle)
    OPERATIONS(BaseHeroSkill, SweepEnemies)
    Event<BaseUnit*> onKillByMark;
    void CountAttack() { ++m_attackCount; }

    void OnSpawn() override { m_attackCount = 0; }
    bool CanPlay() override {
        const auto* skill = Data<SableSkillData1>();
        return skill && float(m_attackCount) >= skill->attacksBeforeMark && !myHero->isShooting;
    }
    void PlaySkill() override {
        StartClip();
        myHero->PlaySkillSound(1);
    }
    void SweepEnemies() {
        const auto* skill = Data<SableSkillData1>();
        if (!skill) return;
        m_attackCount = 0;
        Effect::Show(circle, myHero->Position()).FillCircle(skill->radius);
        const float damage = skill->damage + myHero->maxHealth * skill->ownHealthRatio;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->radius)) {
            auto* mark = EffectSpawner::GetEffect<SableMarkEffect>(EffectId::SABLE_SKILL_MARK);
            mark->SetSableMarkData(enemy, skill->poisonPerTime, skill->damageTakenBonus, skill->timeMark);
            mark->onExpire.Add<&SableSkill1::HandleMarkExpire>(this);
            mark->Init();
            myHero->LaunchAttack({damage, skill->damageType, AttackType::AOE, myHero, enemy});
        }
        myHero->onHeroAttackHit.Raise();
    }

protected:
    void OnStart() override { myHero->onHeroBeginAttack.Add<&SableSkill1::CountAttack>(this); }

private:
    void HandleMarkExpire(BaseUnit* unit) {
        const bool wasKilled = unit && unit->isDead && unit->health <= 0;  // escaped enemies have health left
        if (wasKilled) onKillByMark.Raise(unit);
    }
    int m_attackCount = 0;
};
REGISTER_COMPONENT(SableSkill1)

// Not There: in melee, Sable may dodge an attack and strike her current target from behind.
class SableSkill2 : public BaseHeroSkill, public IDodge {
public:
    EffectId::Value impact{};
    FIELDS(BaseHeroSkill, impact)
    OPERATIONS(BaseHeroSkill, StrikeFromBehind)

    bool TryDodge(const Hit& hit) override {
        const auto* skill = Data<SableSkillData2>();
        if (!skill || hit.damage <= 0 || (hit.attackType != AttackType::MELEE && hit.attackType != AttackType::RANGED))
            return false;
        if (!myHero->IsInMeleeCombat() || !myHero->isInPosition || !myHero->CanUseSkill() ||
            myHero->myAnim->IsTag("skill") || !Random::Roll(skill->chance))
            return false;
        myHero->DelayAttack(myHero->attackInterval);
        PlaySkill();
        return true;
    }
    void PlaySkill() override {
        if (SableSkill1* markSkill = Get<SableSkill1>()) markSkill->CountAttack();
        StartClip(true);
        myHero->movementModule->Face(aimedEnemy->Position());
        constexpr float kHiddenTime = 1;
        myHero->HideFor(kHiddenTime);  // so that area attacks miss, too
    }
    void StrikeFromBehind() {
        const auto* skill = Data<SableSkillData2>();
        BaseUnit* enemy = aimedEnemy;
        if (!skill || !enemy || enemy->isDead) return;
        myHero->PlaySkillSound(2);
        const bool isCritical = Random::Roll(skill->chance + float(myHero->critChance) / 100);
        constexpr float kNormalFactor = SableSkillData2::kFromBehind;
        const float damageFactor = isCritical ? std::max(1 + myHero->critDamage / 100, kNormalFactor) : kNormalFactor;
        const float damage = damageFactor * myHero->RollDamage() * skill->attackRatio;
        Effect::Show(impact, enemy->DrawnEffectPoint()).SetFacingRight(myHero->IsFacingRight());
        myHero->onCrit.Raise({damage, skill->damageType, AttackType::MELEE, myHero, enemy});
        enemy->ReceiveAttack({damage, skill->damageType, AttackType::MELEE, myHero});
        StealLife(*myHero, damage);
    }
};
REGISTER_COMPONENT(SableSkill2)

// Loose Ends: each enemy that dies with Sable's mark raises her attack speed and critical chance.
class SableSkill3 : public StackSkill {
protected:
    void OnStart() override {
        if (SableSkill1* markSkill = Get<SableSkill1>())
            markSkill->onKillByMark.Add<&SableSkill3::HandleOnKillByMark>(this);
    }
    float MaxStacks() const override {
        const auto* skill = Data<SableSkillData3>();
        return skill ? skill->maxStacks : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<SableSkillData3>();
        if (!skill) return;
        myHero->ChangeAttackInterval(this, 1 - stacks * skill->attackSpeedBonus);
        myHero->critChance.Add(this, std::floor(stacks * skill->critChanceBonus * 100 + 0.001f));
    }

private:
    void HandleOnKillByMark(BaseUnit*) {
        if (level >= 0) AddStack();
    }
};
REGISTER_COMPONENT(SableSkill3)
