#include "design/skills/wren_skills.h"
#include "battle/enemies/lane_steps.h"
#include "battle/missiles/areas/frost_nova.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/on_ground.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "shooting_hero.h"
#include "skill_area.h"
#include "stats_skill.h"

// Winter Arrow: one arrow in a high arc. It hurts where it lands and leaves frost, in which everybody freezes who is
// there or comes there.
class WrenSkill0 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    EffectId::Value groundEffect{};
    FIELDS(BaseHeroSkill, missile, groundEffect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_place = position;
        myHero->SetTriggerAnim("skill0");
        Invoke<&WrenSkill0::ReadyPlaySkill0>(release);
    }
    float Reach() const override {
        const auto* skill = Data<WrenSkillData0>();
        return skill ? skill->region : 0;
    }

private:
    void ReadyPlaySkill0() {
        EndSkillAfterClip();
        const ShootingHero* wren = myHero->As<ShootingHero>();
        if (!wren || wren->isDead) return;
        myHero->PlaySkillSound(0);
        constexpr float kFlight = 0.75f;
        if (Arrow* arrow = BulletSpawner::GetBullet<Arrow>(missile, wren->FirePoint())) arrow->Init(kFlight, m_place);
        Invoke<&WrenSkill0::Land>(kFlight);
    }
    void Land() {
        const auto* skill = Data<WrenSkillData0>();
        if (!skill) return;
        Effect::Show(groundEffect, m_place).Fill(Reach());
        const float damage = std::max(skill->baseDamage + skill->baseOnAttack * myHero->maxRangedDamage, 0.0f);
        for (BaseEnemy* enemy : EnemiesWithin(m_place, Reach()))
            enemy->EventGetAttacked({damage, DamageType::MAGIC, AttackType::RANGED, myHero});
        FrostNova* frost = BulletSpawner::GetBullet<FrostNova>(BulletId::FROST_NOVA, m_place);
        if (!frost) return;
        frost->GetNode().SetLocalScale({Reach(), Reach(), 1});
        frost->Init(skill->time);
    }
    Vec3 m_place;
};
REGISTER_COMPONENT(WrenSkill0)

// Keen Eye is part of her totals. Quick Quiver: the harder she hits, the faster she shoots.
class WrenSkill1 : public BaseHeroSkill {};
class WrenSkill2 : public StatsSkill {};
REGISTER_COMPONENT(WrenSkill1)
REGISTER_COMPONENT(WrenSkill2)

// Ten at Once: arrows rain on where the enemy will be.
class WrenSkill3 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    float time = 0.5f;  // of their flight
    FIELDS(BaseHeroSkill, missile, time)
    OPERATIONS(BaseHeroSkill, ReadySkill3)

    bool CheckCondition() override { return isReady && myHero->isShooting; }
    void PlaySkill() override {
        const auto* skill = Data<WrenSkillData3>();
        if (!skill) return;
        myHero->SetTriggerAnim("passive2");
        StartCooldown(skill->cooldown);
        m_enemy = myHero->target ? myHero->target->As<BaseEnemy>() : nullptr;
        EndSkillAfterClip();
    }
    void ReadySkill3() {
        const auto* skill = Data<WrenSkillData3>();
        const BaseEnemy* enemy = m_enemy;
        const ShootingHero* wren = myHero->As<ShootingHero>();
        m_enemy = nullptr;
        if (!skill || !enemy || !wren) return;
        myHero->PlaySkillSound(3);
        m_place = enemy->GetFuturePosition(time) + LaneSteps::TowardsMiddle(*enemy);
        myHero->movementModule->UpdateDirection(m_place);
        constexpr int kArrows = 10;
        const float spread = skill->region / 2;
        for (int i = 0; i < kArrows; ++i) {
            Arrow* arrow = BulletSpawner::GetBullet<Arrow>(missile, wren->FirePoint());
            if (!arrow) break;
            const Vec2 at = Vec2(m_place) + Vec2{Chance::Range(-spread, spread), Chance::Range(-spread, spread)};
            arrow->Init(Chance::Range(time - 0.1f, time + 0.1f), OnGround(at));
        }
        Invoke<&WrenSkill3::DealDamage>(time);
    }

private:
    void DealDamage() {
        const auto* skill = Data<WrenSkillData3>();
        if (!skill) return;
        Effect::Show(EffectId::AROUND_GOLD, m_place).Fill(skill->region);
        for (BaseEnemy* enemy : EnemiesWithin(m_place, skill->region)) {
            enemy->EventGetAttacked({skill->value, DamageType::PHYSICS, AttackType::MELEE, myHero});
            Afflict::Slow(*enemy, skill->ratio, skill->time);
        }
    }
    LifeRef<BaseEnemy> m_enemy;
    Vec3 m_place;
};
REGISTER_COMPONENT(WrenSkill3)
