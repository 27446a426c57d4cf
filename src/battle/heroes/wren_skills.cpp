#include "design/skills/wren_skills.h"
#include "battle/enemies/lane_geometry.h"
#include "battle/ground_position.h"
#include "battle/missiles/areas/frost_nova.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "shooting_hero.h"
#include "skill_area.h"
#include "stats_skill.h"

// Winter Arrow: an arrow that damages the enemies where it lands and leaves frost, which freezes all enemies that
// touch it.
class WrenSkill0 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    EffectId::Value groundEffect{};
    FIELDS(BaseHeroSkill, missile, groundEffect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        Invoke<&WrenSkill0::ShootArrow>(effectDelay);
    }
    float EffectRadius() const override {
        const auto* skill = Data<WrenSkillData0>();
        return skill ? skill->radius : 0;
    }

private:
    void ShootArrow() {
        EndSkillAfterClip();
        const ShootingHero* wren = myHero->As<ShootingHero>();
        if (!wren || wren->isDead) return;
        myHero->PlaySkillSound(0);
        constexpr float kFlightTime = 0.75f;
        if (Arrow* arrow = BulletSpawner::GetBullet<Arrow>(missile, wren->FirePoint()))
            arrow->Init(kFlightTime, m_targetPosition);
        Invoke<&WrenSkill0::Land>(kFlightTime);
    }
    void Land() {
        const auto* skill = Data<WrenSkillData0>();
        if (!skill) return;
        Effect::Show(groundEffect, m_targetPosition).FillCircle(EffectRadius());
        const float damage = std::max(skill->baseDamage + skill->attackRatio * myHero->maxRangedDamage, 0.0f);
        for (BaseEnemy* enemy : EnemiesWithin(m_targetPosition, EffectRadius()))
            enemy->ReceiveAttack({damage, DamageType::MAGIC, AttackType::RANGED, myHero});
        if (auto* frost = BulletSpawner::GetBullet<FrostNova>(BulletId::FROST_NOVA, m_targetPosition))
            frost->Init(EffectRadius(), skill->duration);
    }
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(WrenSkill0)

// Keen Eye needs no code: it is part of the hero's stats. Quick Quiver raises attack speed depending on damage.
class WrenSkill1 : public BaseHeroSkill {};
class WrenSkill2 : public StatsSkill {};
REGISTER_COMPONENT(WrenSkill1)
REGISTER_COMPONENT(WrenSkill2)

// Ten at Once: shoots many arrows at the position where the enemy will be.
class WrenSkill3 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    float flightTime = 0.5f;   // seconds
    EffectId::Value circle{};  // where the arrows land
    FIELDS(BaseHeroSkill, missile, flightTime, circle)
    OPERATIONS(BaseHeroSkill, ShootArrows)

    bool CanPlay() override { return isReady && myHero->isShooting; }
    void ShootArrows() {
        const auto* skill = Data<WrenSkillData3>();
        const BaseEnemy* enemy = aimedEnemy ? aimedEnemy->As<BaseEnemy>() : nullptr;
        const ShootingHero* wren = myHero->As<ShootingHero>();
        if (!skill || !enemy || !wren) return;
        StartCooldown(skill->cooldown);
        myHero->PlaySkillSound(3);
        m_targetPosition =
            enemy->GetFuturePosition(flightTime) + LaneGeometry::AreaOffsetToMiddle(*enemy, skill->radius);
        myHero->movementModule->Face(m_targetPosition);
        constexpr int kArrows = 10;
        const float spread = skill->radius / 2;
        for (int i = 0; i < kArrows; ++i) {
            Arrow* arrow = BulletSpawner::GetBullet<Arrow>(missile, wren->FirePoint());
            if (!arrow) break;
            const Vec2 position =
                Vec2(m_targetPosition) + Vec2{Random::Range(-spread, spread), Random::Range(-spread, spread)};
            arrow->Init(Random::Range(flightTime - 0.1f, flightTime + 0.1f), GroundPosition(position));
        }
        Invoke<&WrenSkill3::DealDamage>(flightTime);
    }

private:
    void DealDamage() {
        const auto* skill = Data<WrenSkillData3>();
        if (!skill) return;
        Effect::Show(circle, m_targetPosition).FillCircle(skill->radius);
        for (BaseEnemy* enemy : EnemiesWithin(m_targetPosition, skill->radius)) {
            enemy->ReceiveAttack({skill->damage, DamageType::PHYSICS, AttackType::MELEE, myHero});
            Afflict::Slow(*enemy, skill->slowPercent, skill->slowTime);
        }
    }
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(WrenSkill3)
