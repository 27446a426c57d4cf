#include "design/skills/isolde_skills.h"

#include "aimed_skill.h"
#include "battle/missiles/areas/damage_polygon.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/piercing_bullet.h"
#include "battle/statuses/death_mark_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "isolde.h"
#include "picture/scoped_effect.h"
#include "skill_area.h"

// Moulting: throws many blades at a position, then a storm damages the enemies there.
class IsoldeSkill0 : public AimedSkill<&IsoldeSkillData0::range> {
public:
    BulletId::Value blade{}, storm{};  // the storm is only a picture; DamageEnemies deals its damage
    EffectId::Value hit{};             // on each enemy that the storm hurts
    float radius = 1.1f;               // of the storm
    FIELDS(BaseHeroSkill, blade, storm, hit, radius)
    OPERATIONS(BaseHeroSkill, StartBlades)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        myHero->PlaySkillSound(0);
        ProtectCastFor(1.6f);
        EndSkillAfterClip();
    }
    float EffectRadius() const override { return radius; }
    void StartBlades() { Start(ThrowingBlades(m_targetPosition)); }

private:
    Routine ThrowingBlades(Vec3 place) {
        constexpr float kBladeInterval = 0.1f;
        for (int i = 0; i < int(Data<IsoldeSkillData0>()->numberOfBlades) && !myHero->isDead; ++i) {
            ThrowBlade(place);
            co_await Seconds(kBladeInterval);
        }
        if (myHero->isDead) co_return;
        const ScopedEffect stormEffect(Effect::Launch(storm, place).FillCircle(radius));
        co_await Seconds(Data<IsoldeSkillData0>()->damageDelay);
        for (float remaining = Data<IsoldeSkillData0>()->timeDamage; remaining > 0; --remaining) {
            DamageEnemies(place);
            co_await Seconds(std::min(remaining, 1.0f));
        }
    }
    void ThrowBlade(const Vec3& place) {
        constexpr float kSpread = 0.35f;
        const Vec3 offset{Random::Range(-kSpread, kSpread), Random::Range(-kSpread, kSpread), 0};
        PiercingBullet* bullet = BulletSpawner::GetBullet<PiercingBullet>(blade, myHero->EffectHeadPoint() + offset);
        if (!bullet) return;
        bullet->flyDistance = 0;
        bullet->damageType = DamageType::PHYSICS;
        bullet->attackType = AttackType::AOE;
        bullet->Init(Data<IsoldeSkillData0>()->damageBlade, place + offset, myHero);
    }
    void DamageEnemies(const Vec3& place) {
        const auto* skill = Data<IsoldeSkillData0>();
        if (auto* cut = BulletSpawner::GetBullet<DamagePolygon>(BulletId::ISOLDE_STORM_CUT))
            cut->Init(radius, {.damage = skill->damagePerSecond + skill->attackRatio * myHero->maxRangedDamage,
                               .attackType = AttackType::DAMAGE_OVER_TIME,
                               .position = place,
                               .shooter = myHero,
                               .onHit = Bind<&IsoldeSkill0::ShowHit>(this),
                               .ignoresFlyers = true});
    }
    void ShowHit(BaseUnit* enemy) { Effect::Show(hit, enemy->DrawnEffectPoint()); }
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(IsoldeSkill0)

// Down Feathers: each hit of a thrown blade sends small blades out in all directions.
class IsoldeSkill1 : public BaseHeroSkill, public ISpawnListener {
public:
    BulletId::Value blade{};
    FIELDS(BaseHeroSkill, blade)

    void OnSpawn() override {  // the skill limits the attack speed
        const auto* skill = Data<IsoldeSkillData1>();
        if (!skill) return;
        myHero->attackInterval = myHero->maxAttackInterval =
            std::max(myHero->maxAttackInterval, skill->minAttackInterval);
    }

protected:
    void OnStart() override {
        Isolde* isolde = myHero->As<Isolde>();
        if (!isolde) return;
        isolde->onBladeHit.Add<&IsoldeSkill1::HandleOnAttack>(this);
        isolde->onThrowBlade.Add<&IsoldeSkill1::HandleOnThrowBlade>(this);
    }

private:
    void HandleOnThrowBlade() { m_burstCount = 0; }
    void HandleOnAttack(const Hit& hit) {
        const auto* skill = Data<IsoldeSkillData1>();
        if (!skill || !hit.victim || float(m_burstCount) >= skill->numberOfTargets) return;
        ++m_burstCount;
        const Vec3 centre = hit.victim->EffectPoint();
        for (int i = 0; i < int(skill->numberOfBlades); ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * float(i) / skill->numberOfBlades;
            const Vec3 direction{std::sin(angle), std::cos(angle), 0};
            PiercingBullet* bullet = BulletSpawner::GetBullet<PiercingBullet>(blade, centre);
            if (!bullet) return;
            bullet->flyDistance = skill->radius;
            bullet->damageType = skill->damageType;
            bullet->attackType = AttackType::AOE;
            bullet->target = hit.victim;  // the new blades ignore this enemy
            bullet->Init(skill->attackRatio * myHero->maxRangedDamage, centre + direction, myHero,
                         Bind<&IsoldeSkill1::AddDeathMark>(this));
        }
    }
    void AddDeathMark(const Hit& hit) {
        if (Isolde* isolde = myHero->As<Isolde>()) isolde->onAddDeathMarkEffect.Raise(hit);
    }
    int m_burstCount = 0;  // since the latest throw
};
REGISTER_COMPONENT(IsoldeSkill1)

// Cold Water: a bursting death mark slows its victim.
class IsoldeSkill3 : public BaseHeroSkill {
public:
    void Slow(BaseUnit* victim) {
        const auto* skill = Data<IsoldeSkillData3>();
        if (skill && victim) Afflict::Slow(*victim, skill->slowFraction * 100, skill->slowTime);
    }
};
REGISTER_COMPONENT(IsoldeSkill3)

// Swan Song: blades add death marks, which burst once there are enough on an enemy.
class IsoldeSkill2 : public BaseHeroSkill {
public:
    EffectId::Value mark{}, burst{};
    FIELDS(BaseHeroSkill, mark, burst)

protected:
    void OnStart() override {
        if (Isolde* isolde = myHero->As<Isolde>())
            isolde->onAddDeathMarkEffect.Add<&IsoldeSkill2::HandleAddDeathMarkEffect>(this);
    }

private:
    void HandleAddDeathMarkEffect(const Hit& hit) {
        const auto* skill = Data<IsoldeSkillData2>();
        if (!skill || !hit.victim || hit.victim->isDead) return;
        if (StatusEffect* existing = hit.victim->FindEffect(mark)) {
            if (auto* marks = existing->As<DeathMarkEffect>()) marks->AddStack();
            return;
        }
        auto* marks = EffectSpawner::GetEffect<DeathMarkEffect>(mark);
        marks->SetData(hit.victim, 0);
        marks->SetDeathMarkData(skill->attackRatio * myHero->maxRangedDamage, skill->damageType, int(skill->stack));
        marks->onBurst.Add<&IsoldeSkill2::HandleOnBurst>(this);
        marks->Init();
    }
    void HandleOnBurst(BaseUnit* victim) {
        Effect::Show(burst, victim->DrawnEffectPoint());
        myHero->PlaySkillSound(2);
        if (IsoldeSkill3* slowSkill = Get<IsoldeSkill3>()) slowSkill->Slow(victim);
    }
};
REGISTER_COMPONENT(IsoldeSkill2)
