#include "design/skills/percy_skills.h"

#include "aimed_skill.h"
#include "battle/ground_position.h"
#include "battle/statuses/damage_taken_effect.h"
#include "ids/effect_id.h"
#include "percy.h"
#include "skill_area.h"

// Three of Me: summons mirror images.
class PercySkill0 : public AimedSkill<&PercySkillData0::imageDistance> {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        Invoke<&PercySkill0::SummonMirrorImages>(effectDelay);
        EndSkillAfterClip();
    }
    void SummonMirrorImages() {
        const auto* skill = Data<PercySkillData0>();
        Percy* percy = myHero->As<Percy>();
        if (!skill || myHero->isDead || !percy) return;
        myHero->PlaySkillSound(0);
        for (int i = 0; i < int(skill->imageCount); ++i) {
            constexpr float kSpread = 0.5f;
            const Vec3 place =
                GroundBeside(m_targetPosition, {Random::Range(-kSpread, kSpread), Random::Range(-kSpread, kSpread)});
            Effect::Show(effect, place);
            percy->SummonMirrorImage(place, skill->imageStrengthPercent / 100, skill->imageTime, skill->imageDistance);
        }
    }

private:
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(PercySkill0)

// After You: every few attacks, Percy strikes and stuns all enemies ahead. They also take more damage for a while.
class PercySkill3 : public BaseHeroSkill, public ISpawnListener {
public:
    float radius = 0.6f;               // of the area, and its distance from the hero
    EffectId::Value effect{}, mark{};  // the mark is on each weakened enemy
    FIELDS(BaseHeroSkill, radius, effect, mark)
    OPERATIONS(BaseHeroSkill, StrikeAhead)

    void OnSpawn() override { m_hitCount = 0; }
    bool CanPlay() override {
        const auto* skill = Data<PercySkillData3>();
        return skill && myHero->IsInMeleeCombat() && m_hitCount >= skill->attacksBeforeEffect - 1;
    }
    void StrikeAhead() {
        const auto* skill = Data<PercySkillData3>();
        if (!skill) return;
        m_hitCount = 0;
        const Vec3 place = myHero->Position() + Vec3{myHero->IsFacingRight() ? radius : -radius, 0, 0};
        Effect::Show(effect, place).FillCircle(radius);
        myHero->PlaySkillSound(3);
        const float damage = skill->armorRatio * myHero->armor;
        for (BaseEnemy* enemy : EnemiesWithin(place, radius, false)) {
            StealLife(*myHero, damage);
            enemy->ReceiveAttack({damage, DamageType::MAGIC, AttackType::AOE, myHero});
            Afflict::Stun(*enemy, skill->stunTime);
            auto* vulnerability = EffectSpawner::GetEffect<DamageTakenEffect>(mark);
            vulnerability->SetDamageTakenChange(enemy, skill->resistanceBreak, skill->resistanceBreakTime);
            vulnerability->Init();
        }
    }
    void CountHit() { ++m_hitCount; }

protected:
    void OnStart() override { myHero->onHeroAttackHit.Add<&PercySkill3::CountHit>(this); }

private:
    int m_hitCount = 0;
};
REGISTER_COMPONENT(PercySkill3)

// Looking-glass Spin: taking damage may trigger an attack on all enemies around. Armor adds to its damage. The first
// attack of each life is always a spin.
class PercySkill1 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, SpinAttack)

    void OnSpawn() override { isReady = level >= 0; }
    bool CanPlay() override {
        PercySkill3* strikeSkill = Get<PercySkill3>();
        return isReady && !(strikeSkill && strikeSkill->CanPlay());
    }
    void PlaySkill() override {
        StartClip();
        myHero->PlaySkillSound(1);
    }
    void SpinAttack() {
        const auto* skill = Data<PercySkillData1>();
        if (!skill) return;
        isReady = false;
        if (PercySkill3* strikeSkill = Get<PercySkill3>()) strikeSkill->CountHit();
        Effect::Show(effect, myHero->Position()).FillCircle(skill->radius);
        const float damage = skill->baseDamage + skill->armorRatio * myHero->armor;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->radius, false))
            enemy->ReceiveAttack({damage, DamageType::MAGIC, AttackType::MELEE, myHero});
    }

protected:
    void OnStart() override { myHero->onTakeDamage.Add<&PercySkill1::HandleOnTakeDamage>(this); }

private:
    void HandleOnTakeDamage(const Hit& hit) {
        const auto* skill = Data<PercySkillData1>();
        if (skill && hit.damage > 0 && Random::Roll(skill->chance)) isReady = true;
    }
};
REGISTER_COMPONENT(PercySkill1)

// Good Manners: reduces the damage that Percy takes, by more for each enemy nearby.
class PercySkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override {
        constexpr float kCheckInterval = 0.25f;
        UpdateDamageReduction();
        InvokeRepeating<&PercySkill2::UpdateDamageReduction>(kCheckInterval, kCheckInterval);
    }

private:
    void UpdateDamageReduction() {
        const auto* skill = Data<PercySkillData2>();
        Percy* percy = myHero->As<Percy>();
        if (!skill || !percy) return CancelInvoke<&PercySkill2::UpdateDamageReduction>();
        const auto enemyCount = float(EnemiesWithin(myHero->Position(), skill->radius).size());
        percy->damageReduction =
            std::min(skill->baseDamageReduction + skill->damageReductionPerEnemy * enemyCount, 1.f);
    }
};
REGISTER_COMPONENT(PercySkill2)
