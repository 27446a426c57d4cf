#include "design/skills/celandine_skills.h"

#include "aimed_skill.h"
#include "base/layer_constants.h"
#include "battle/battle.h"
#include "battle/enemies/lane_geometry.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/parabola_ball_bullet.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/immortal_effect.h"
#include "celandine.h"
#include "hero_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/scoped_effect.h"
#include "skill_area.h"

// Up You Get: revives dead heroes in the circle. For a while, all allies there are immortal and have more damage and
// life steal.
class CelandineSkill0 : public AimedSkill<&CelandineSkillData0::range, &CelandineSkillData0::radius> {
public:
    EffectId::Value circle{}, halo{};  // the halo is on each immortal ally
    FIELDS(BaseHeroSkill, circle, halo)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        Invoke<&CelandineSkill0::ReviveHeroes>(effectDelay);
        EndSkillAfterClip();
    }
    void ReviveHeroes() {
        const auto* skill = Data<CelandineSkillData0>();
        if (!skill || myHero->isDead) return;
        myHero->PlaySkillSound(0);
        Effect::Show(circle, m_targetPosition).FillCircle(EffectRadius());
        for (int id : Battle::Current().setup.heroes)
            if (BaseHero* hero = HeroSpawner::FindActiveHero(id);
                hero && hero != myHero && Vec2(hero->Position() - m_targetPosition).Length() < EffectRadius())
                hero->Revive();
        for (BaseUnit* unit : AlliesWithin(m_targetPosition, EffectRadius())) {
            auto* immortality = EffectSpawner::GetEffect<ImmortalEffect>(halo);
            immortality->SetData(unit, skill->duration);
            immortality->Init();
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE,
                                         {.fraction = skill->attackBonus}, skill->duration);
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::LIFE_STEAL, StatType::LIFE_STEAL,
                                         {.amount = skill->lifeStealBonus}, skill->duration);
        }
    }

private:
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(CelandineSkill0)

// Warm Milk: heals all allies in range as soon as one of them has low health. Not played while Celandine is alone.
class CelandineSkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{}, circle{};  // on each ally, and over the range
    FIELDS(BaseHeroSkill, effect, circle)
    OPERATIONS(BaseHeroSkill, HealAllies)

    bool CanPlay() override {
        const auto* skill = Data<CelandineSkillData1>();
        if (!skill || !isReady) return false;
        const auto allies = AlliesWithin(myHero->Position(), skill->radius);
        return allies.size() > 1 && std::ranges::any_of(allies, [&](const BaseUnit* unit) {
                   return unit->health < unit->maxHealth * skill->lowHealthFraction;
               });
    }
    void HealAllies() {
        const auto* skill = Data<CelandineSkillData1>();
        if (!skill) return;
        StartCooldown(skill->cooldown);
        myHero->PlaySkillSound(1);
        Effect::Show(circle, myHero->Position()).FillCircle(skill->radius);
        for (BaseUnit* unit : AlliesWithin(myHero->Position(), skill->radius)) {
            unit->Heal(skill->healAmount + myHero->maxHealth * skill->ownHealthRatio);
            Effect::Show(effect, unit->Position()).Follow(unit->GetNode());
        }
    }
};
REGISTER_COMPONENT(CelandineSkill1)

// Encouragement: raises the critical chance and critical damage of Celandine and all allies in range.
class CelandineSkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value circle{}, mark{};  // the aura's range, and the mark on each ally in it
    FIELDS(BaseHeroSkill, circle, mark)

    void OnSpawn() override {
        constexpr float kCheckInterval = 0.5f;
        if (level >= 0) InvokeRepeating<&CelandineSkill2::UpdateAura>(0.1f, kCheckInterval);
    }

protected:
    void OnStart() override { myHero->onGetKilled.Add<&CelandineSkill2::HandleOnGetKilled>(this); }

private:
    struct BuffedAlly {
        PooledRef<BaseUnit> unit;
        ScopedEffect mark;
    };
    void HandleOnGetKilled(const Hit&) {
        CancelInvoke();
        BuffAllies({});
        m_circle.End();
    }
    void UpdateAura() {
        const float radius = Data<CelandineSkillData2>()->radius;
        if (!m_circle) {
            Effect& circle = Effect::Show(this->circle, myHero->Position()).FillCircle(radius);
            circle.Follow(myHero->GetNode());
            circle.opacity = 0.4f;  // faint, because it is always visible
            m_circle = ScopedEffect(circle);
        }
        BuffAllies(AlliesWithin(myHero->Position(), radius));
    }
    void BuffAllies(const std::vector<BaseUnit*>& allies) {
        std::erase_if(m_buffedAllies, [&](BuffedAlly& ally) {
            BaseUnit* unit = ally.unit;
            if (unit && std::ranges::find(allies, unit) != allies.end()) return false;
            if (unit) SetCritBonus(*unit, 0, 0);
            return true;
        });
        const auto* skill = Data<CelandineSkillData2>();
        for (BaseUnit* unit : allies) {
            SetCritBonus(*unit, std::floor(skill->critChanceBonus * 100 + 0.5f), skill->critDamageBonus);
            if (std::ranges::none_of(m_buffedAllies, [=](const BuffedAlly& ally) { return ally.unit.Get() == unit; }))
                m_buffedAllies.push_back({unit, ScopedEffect(mark, unit->GetNode(), unit->HeightRatio())});
        }
    }
    void SetCritBonus(BaseUnit& unit, float chance, float damage) {
        unit.critChance.Add(this, chance);
        unit.critDamage.Add(this, damage);
    }
    std::vector<BuffedAlly> m_buffedAllies;
    ScopedEffect m_circle;
};
REGISTER_COMPONENT(CelandineSkill2)

// Pollen Ball: damages and slows the enemies where it lands, or stuns them if Celandine has enough maximum health. Each
// hit shortens the cooldown of the player's skill.
class CelandineSkill3 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    EffectId::Value circle{};  // where the ball lands
    FIELDS(BaseHeroSkill, missile, circle)
    OPERATIONS(BaseHeroSkill, ThrowBall)

    bool CanPlay() override { return isReady && myHero->target; }
    void ThrowBall() {
        const auto* skill = Data<CelandineSkillData3>();
        const BaseEnemy* enemy = aimedEnemy ? aimedEnemy->As<BaseEnemy>() : nullptr;
        const Celandine* celandine = myHero->As<Celandine>();
        if (!skill || !enemy || !celandine) return;
        StartCooldown(skill->cooldown);
        constexpr float kFlightTime = 0.5f;
        myHero->PlaySkillSound(3, 0);
        if (auto* ball = BulletSpawner::GetBullet<ParabolaBallBullet>(missile, celandine->FirePoint()))
            ball->Init(kFlightTime,
                       enemy->GetFuturePosition(kFlightTime) + LaneGeometry::AreaOffsetToMiddle(*enemy, skill->radius),
                       Bind<&CelandineSkill3::HandleOnFlyFinish>(this), LayerConstants::DEFAULT);
    }

private:
    void HandleOnFlyFinish(BaseBullet* ball) {
        const auto* skill = Data<CelandineSkillData3>();
        const float slow = skill->slowFraction +
                           skill->slowFractionPerHealthStep * myHero->maxHealth / std::max(skill->healthStep, 1.f);
        const Vec3 place = ball->GetNode().Position();
        myHero->PlaySkillSound(3, 1);
        Effect::Show(circle, place).FillCircle(skill->radius);
        const auto enemies = EnemiesWithin(place, skill->radius);
        for (BaseEnemy* enemy : enemies) {
            enemy->ReceiveAttack({skill->damage, skill->damageType, AttackType::AOE, myHero});
            if (slow > 1) Afflict::Stun(*enemy, skill->enhanceDuration);
            else Afflict::Slow(*enemy, slow * 100, skill->duration);
        }
        if (BaseHeroSkill* playerSkill = myHero->skillModule.PlayerSkill())
            playerSkill->ReduceCooldown(skill->cooldownReductionPerHit * float(enemies.size()));
    }
};
REGISTER_COMPONENT(CelandineSkill3)
