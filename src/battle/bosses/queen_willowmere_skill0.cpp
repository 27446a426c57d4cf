#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/parabola_ball_bullet.h"
#include "battle/towers/soldiers/soldier.h"
#include "cursed_one.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Its unit is a skeleton, as long as it lasts. Whoever falls as a skeleton does not get up as somebody else.
class SkeletonEffect : public Status {
public:
    SkeletonEffect() { myType = EFFECT_TYPE::DEBUFF; }
    LifeRef<BaseUnit> queen;

protected:
    void Apply() override {
        const std::vector<Ref<Status>> all = target->myEffects;
        for (Status* effect : all)
            if (effect && effect != this) effect->OnGetRemove();
        m_skeleton = CursedOne::Replace(*target);
        m_skeleton->onGetKilled.Add<&SkeletonEffect::TakeAlong>(this);
        Effect::Show(EffectId::HERO_TO_SKELETON, target->EffectPoint());
        SoundManager::PlaySound("battle/magic_impact");
    }
    void Undo() override {
        if (!m_skeleton) return;
        Effect::Show(EffectId::HERO_TO_SKELETON, m_skeleton->EffectPoint());
        m_skeleton->GiveBack();
    }

private:
    void TakeAlong(const Hit&) {
        const LifeRef<BaseUnit> victim = target;
        OnGetRemove();
        if (victim)
            victim->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME, queen});
    }
    Ref<CursedOne> m_skeleton;
};
REGISTER_COMPONENT(SkeletonEffect)

// Throws a curse at some of those around her, heroes first, and turns them into harmless skeletons for a while.
class QueenWillowmereSkill0 : public BaseEnemySkill {
public:
    Vec2 from;  // on her figure: where the curses begin
    FIELDS(BaseEnemySkill, from)
    OPERATIONS(BaseEnemySkill, ReadySkill0)
    bool CheckCondition() override { return BaseEnemySkill::CheckCondition() && !Victims().empty(); }
    void PlaySkill() override { StartClip("skill0", 0); }
    void ReadySkill0() {
        for (BaseUnit* unit : Victims())
            if (auto* ball = BulletSpawner::GetBullet<ParabolaBallBullet>(BulletId::WILLOWMERE_BALL_BULLET,
                                                                          enemy->FromFeet(from))) {
                ball->SetTarget(unit);
                ball->Init(0.8f, unit->GetFuturePosition(0.8f), Bind<&QueenWillowmereSkill0::Curse>(this),
                           LayerConstants::DEFAULT);
            }
    }

private:
    std::vector<BaseUnit*> Victims() const {
        std::vector<BaseUnit*> units = enemy->FoesWithin(data.range);
        std::erase_if(units, [](BaseUnit* unit) {
            return !unit->myAnim || unit->As<CursedOne>() || (!unit->As<BaseHero>() && !unit->As<Soldier>());
        });
        std::stable_partition(units.begin(), units.end(), [](BaseUnit* unit) { return unit->As<BaseHero>(); });
        if (units.size() > size_t(data.value)) units.resize(size_t(data.value));
        return units;
    }
    void Curse(BaseBullet* ball) {
        BaseUnit* unit = ball->target;
        if (!unit || unit->isDead) return;
        auto* skeleton = EffectSpawner::GetEffect<SkeletonEffect>(EffectId::WILLOWMERE_DYNAMIC_DEBUFF);
        skeleton->SetData(data.time, unit);
        skeleton->queen = enemy;
        skeleton->Init();
    }
};
REGISTER_COMPONENT(QueenWillowmereSkill0)
