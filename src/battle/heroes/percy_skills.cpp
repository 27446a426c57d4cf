#include "design/skills/percy_skills.h"

#include "aimed_skill.h"
#include "battle/on_ground.h"
#include "battle/statuses/damage_taken_effect.h"
#include "ids/effect_id.h"
#include "percy.h"
#include "skill_area.h"

// Three of Me: mirror images fight for a while.
class PercySkill0 : public AimedSkill<&PercySkillData0::range> {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_place = position;
        myHero->SetTriggerAnim("skill0");
        Invoke<&PercySkill0::ReadySkill0>(release);
        EndSkillAfterClip();
    }
    void ReadySkill0() {
        const auto* skill = Data<PercySkillData0>();
        Percy* percy = myHero->As<Percy>();
        if (!skill || myHero->isDead || !percy) return;
        myHero->PlaySkillSound(0);
        for (int i = 0; i < int(skill->value); ++i) {
            constexpr float kSpread = 0.5f;
            const Vec2 place = Vec2(m_place) + Vec2{Chance::Range(-kSpread, kSpread), Chance::Range(-kSpread, kSpread)};
            Effect::Show(effect, place);
            percy->CallImage(OnGround(place), skill->ratio / 100, skill->time, skill->range);
        }
    }

private:
    Vec3 m_place;
};
REGISTER_COMPONENT(PercySkill0)

// After You: every few blows one for all in front of him. They are stunned and take more damage for a while.
class PercySkill3 : public BaseHeroSkill, public IInitializable {
public:
    float region = 0.6f;  // of the blow, and how far ahead it lands
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, region, effect)
    OPERATIONS(BaseHeroSkill, StartEffect)

    void Initialize() override { m_blows = 0; }
    bool CheckCondition() override {
        const auto* skill = Data<PercySkillData3>();
        return skill && myHero->CheckIsMeleeAttack() && m_blows >= skill->normalAttackCountEffect - 1;
    }
    void PlaySkill() override {
        m_blows = 0;
        myHero->SetTriggerAnim("skill3");
        EndSkillAfterClip();
    }
    void StartEffect() {
        const auto* skill = Data<PercySkillData3>();
        if (!skill) return;
        const Vec3 place = myHero->Position() + Vec3{myHero->IsFacingRight() ? region : -region, 0, 0};
        Effect::Show(effect, place).Fill(region);
        myHero->PlaySkillSound(3);
        const float damage = skill->damageBaseOnArmor * myHero->armor;
        for (BaseEnemy* enemy : EnemiesWithin(place, region, false)) {
            StealLife(*myHero, damage);
            enemy->EventGetAttacked({damage, DamageType::MAGIC, AttackType::AOE, myHero});
            Afflict::Stun(*enemy, skill->stunTime);
            auto* open =
                EffectSpawner::GetEffect<DamageTakenEffect>(EffectId::NIGHTGUARD_ARCHER_RESISTANCE_BREAK_EFFECT);
            open->SetDamageTakenChange(skill->resistanceBreak, skill->resistanceBreakTime, enemy);
            open->Init();
        }
    }
    void CountBlow() { ++m_blows; }

protected:
    void OnStart() override { myHero->onHeroDealDamageAttack.Add<&PercySkill3::CountBlow>(this); }

private:
    int m_blows = 0;
};
REGISTER_COMPONENT(PercySkill3)

// Looking-glass Spin: who hurts him may set it off. It hurts all around, more so with more armor.
class PercySkill1 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill1)

    void Initialize() override { isReady = level >= 0; }
    bool CheckCondition() override {
        PercySkill3* smash = Get<PercySkill3>();
        return isReady && !(smash && smash->CheckCondition());
    }
    void PlaySkill() override {
        isReady = false;
        if (PercySkill3* smash = Get<PercySkill3>()) smash->CountBlow();
        myHero->SetTriggerAnim("skill1");
        myHero->PlaySkillSound(1);
        EndSkillAfterClip();
    }
    void ReadySkill1() {
        const auto* skill = Data<PercySkillData1>();
        if (!skill) return;
        Effect::Show(effect, myHero->Position()).Fill(skill->range);
        const float damage = skill->baseDamage + skill->bonusDamageBaseOnArmor * myHero->armor;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->range, false))
            enemy->EventGetAttacked({damage, DamageType::MAGIC, AttackType::MELEE, myHero});
    }

protected:
    void OnStart() override { myHero->onTakeDamage.Add<&PercySkill1::HandleOnTakeDamage>(this); }

private:
    void HandleOnTakeDamage(const Hit& hit) {
        const auto* skill = Data<PercySkillData1>();
        if (skill && hit.damage > 0 && Chance::GetBool(skill->ratio)) isReady = true;
    }
};
REGISTER_COMPONENT(PercySkill1)

// Good Manners: less damage, the less the more enemies are near.
class PercySkill2 : public BaseHeroSkill, public IInitializable {
public:
    void Initialize() override {
        constexpr float kBetweenLooks = 0.25f;
        Count();
        InvokeRepeating<&PercySkill2::Count>(kBetweenLooks, kBetweenLooks);
    }

private:
    void Count() {
        const auto* skill = Data<PercySkillData2>();
        Percy* percy = myHero->As<Percy>();
        if (!skill || !percy) return CancelInvoke<&PercySkill2::Count>();
        const auto near = float(EnemiesWithin(myHero->Position(), skill->range).size());
        percy->reduceDamage =
            std::min(skill->baseReduceDamage + skill->reduceDamageBonusForEachNearbyEnemy * near, 1.f);
    }
};
REGISTER_COMPONENT(PercySkill2)
