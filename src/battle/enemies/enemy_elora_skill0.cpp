#include "base_skill_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/missiles/bullet_id_constants.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/parabol_ball_bullet.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/effect_id_constants.h"
#include "battle/statuses/effect_spawner.h"

// Its unit looks like a skeleton, and hits like one who has no muscles.
class SkeletonEffect : public DynamicEffect {
public:
    SkeletonEffect() { myType = EFFECT_TYPE::DEBUFF; }

protected:
    void Apply() override {
        m_figure = target->myAnim->figure;
        target->myAnim->SetFigure(kCursed);
        AffectStatEffect::Affect(1, true, target, EFFECT_TYPE::REDUCE_DAMAGE, StatType::DAMAGE, false, liveTime);
        Effect::Show(EffectIdConstants::HERO_TO_SKELETON, target->EffectPoint());
    }
    void Undo() override {  // unless it has changed its form meanwhile
        if (target->myAnim->figure == kCursed) target->myAnim->SetFigure(m_figure);
    }

private:
    static constexpr const char* kCursed = "Figures/cursed_one";
    std::string m_figure;
};
REGISTER_COMPONENT(SkeletonEffect)

// Throws a curse at some of those around her, heroes first, and turns them into harmless skeletons for a while.
class EnemyEloraSkill0 : public BaseSkillEnemy {
public:
    Vec2 from;  // on her figure: where the curses begin
    FIELDS(BaseSkillEnemy, from)
    OPERATIONS(BaseSkillEnemy, ReadySkill0)
    bool CheckCondition() override { return BaseSkillEnemy::CheckCondition() && !Victims().empty(); }
    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("skill0");
        enemy->PlaySkillSound(0);
    }
    void ReadySkill0() {
        for (BaseUnit* unit : Victims())
            if (auto* ball = BulletSpawner::GetBullet<ParabolBallBullet>(BulletIdConstants::ENEMY_ELORA_BALL_BULLET,
                                                                         enemy->FromFeet(from))) {
                ball->SetTarget(unit);
                ball->Init(0.8f, unit->GetFuturePosition(0.8f), Bind<&EnemyEloraSkill0::Curse>(this),
                           LayerConstants::DEFAULT);
            }
    }

private:
    std::vector<BaseUnit*> Victims() const {
        std::vector<BaseUnit*> units = enemy->FoesWithin(data.range);
        std::erase_if(units, [](const BaseUnit* unit) { return !unit->myAnim; });
        std::stable_partition(units.begin(), units.end(), [](BaseUnit* unit) { return unit->As<BaseHero>(); });
        if (units.size() > size_t(data.value)) units.resize(size_t(data.value));
        return units;
    }
    void Curse(BaseBullet* ball) {
        BaseUnit* unit = ball->target;
        if (!unit || unit->isDead) return;
        auto* skeleton = EffectSpawner::GetEffect<SkeletonEffect>(EffectIdConstants::ELORA_DYNAMIC_DEBUFF);
        skeleton->SetData(data.time, unit);
        skeleton->Init();
    }
};
REGISTER_COMPONENT(EnemyEloraSkill0)
