#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/parabola_ball_bullet.h"
#include "battle/towers/soldiers/soldier.h"
#include "cursed_skeleton.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A curse that replaces a unit with a CursedSkeleton for a while. When the skeleton is killed, the unit dies, too.
class SkeletonEffect : public StatusEffect {
public:
    SkeletonEffect() { myType = EFFECT_TYPE::DEBUFF; }
    EffectId::Value changeEffect{};  // hides the moments when the skeleton comes and goes
    FIELDS(StatusEffect, changeEffect)
    PooledRef<BaseUnit> queen;

protected:
    void Apply() override {
        const std::vector<Ref<StatusEffect>> all = target->myEffects;
        for (StatusEffect* effect : all)
            if (effect && effect != this) effect->Remove();
        m_skeleton = CursedSkeleton::Replace(*target);
        m_skeleton->onGetKilled.Add<&SkeletonEffect::KillVictim>(this);
        Effect::Show(changeEffect, target->DrawnEffectPoint());
    }
    void Revert() override {
        if (!m_skeleton) return;
        Effect::Show(changeEffect, m_skeleton->DrawnEffectPoint());
        m_skeleton->RestoreVictim();
    }

private:
    void KillVictim(const Hit&) {
        const PooledRef<BaseUnit> victim = target;
        Remove();
        if (victim)
            victim->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME, queen});
    }
    Ref<CursedSkeleton> m_skeleton;
};
REGISTER_COMPONENT(SkeletonEffect)

// Curses some units nearby, heroes first: for a while harmless skeletons replace them.
class QueenWillowmereSkill0 : public BaseEnemySkill {
public:
    Vec2 firePoint;          // where the curses start; for a figure that faces left
    SoundChoice curseSound;  // when a unit becomes a skeleton
    FIELDS(BaseEnemySkill, firePoint, curseSound)
    OPERATIONS(BaseEnemySkill, ThrowCurses)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !Victims().empty(); }
    void PlaySkill() override { StartClip("skill0", 0); }
    void ThrowCurses() {
        const std::vector<BaseUnit*> victims = Victims();
        if (victims.empty()) return SetReady(true);
        for (BaseUnit* unit : victims)
            if (auto* ball = BulletSpawner::GetBullet<ParabolaBallBullet>(BulletId::WILLOWMERE_BALL_BULLET,
                                                                          enemy->FigurePoint(firePoint))) {
                ball->target = unit;
                ball->Init(0.8f, unit->GetFuturePosition(0.8f), Bind<&QueenWillowmereSkill0::Curse>(this),
                           LayerConstants::DEFAULT);
            }
    }

private:
    std::vector<BaseUnit*> Victims() const {
        std::vector<BaseUnit*> units = enemy->OpponentsWithin(data.range);
        std::erase_if(units, [](BaseUnit* unit) {
            return !unit->myAnim || unit->As<CursedSkeleton>() || (!unit->As<BaseHero>() && !unit->As<Soldier>());
        });
        std::stable_partition(units.begin(), units.end(), [](BaseUnit* unit) { return unit->As<BaseHero>(); });
        if (units.size() > size_t(data.value)) units.resize(size_t(data.value));
        return units;
    }
    void Curse(BaseBullet* ball) {
        BaseUnit* unit = ball->target;
        if (!unit || unit->isDead) return;
        auto* skeleton = EffectSpawner::GetEffect<SkeletonEffect>(EffectId::WILLOWMERE_DYNAMIC_DEBUFF);
        skeleton->SetData(unit, data.time);
        skeleton->queen = enemy;
        skeleton->Init();
        if (skeleton->isAccepted) curseSound.Play();
    }
};
REGISTER_COMPONENT(QueenWillowmereSkill0)
