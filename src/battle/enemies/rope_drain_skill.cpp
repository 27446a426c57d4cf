#include "base_enemy_skill.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/fly_to_target_bullet.h"
#include "battle/statuses/rope_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Ties up some units nearby and damages them repeatedly. This ends when the time is over, when all victims are dead or
// free, or when the enemy is stunned, silenced or killed.
class RopeDrainSkill : public BaseEnemySkill {
public:
    std::string clip = "skill0";
    EffectId::Value ropeEffect{};                 // on each victim
    EffectId::Value endEffect{};                  // shown when a rope ends
    EffectId::Value drainEffect{}, healEffect{};  // on the victims and on the enemy, each time it drains them
    BulletId::Value seedBullet{};  // flies to each victim before the rope appears; 0: ropes appear at once
    Vec2 firePoint;                // where the seeds start; for a figure that faces left
    bool healsItself = false;      // heals the enemy by the damage dealt; played only while the enemy is wounded
    FIELDS(BaseEnemySkill, clip, ropeEffect, endEffect, drainEffect, healEffect, seedBullet, firePoint, healsItself)
    OPERATIONS(BaseEnemySkill, TieVictims)

    bool CanPlay() override {
        return BaseEnemySkill::CanPlay() && (!healsItself || enemy->health < enemy->maxHealth) &&
               !VictimsInRange().empty();
    }
    void PlaySkill() override { StartClip(clip, 0); }
    void TieVictims() {
        std::vector<BaseUnit*> units = VictimsInRange();
        if (units.empty()) return SetReady(true);
        enemy->BeginChannel();
        m_victims.clear();
        if (units.size() > size_t(data.value1)) units.resize(size_t(data.value1));
        m_flyingSeeds = 0;
        for (BaseUnit* unit : units) {
            auto* bullet = seedBullet
                               ? BulletSpawner::GetBullet<FlyToTargetBullet>(seedBullet, enemy->FigurePoint(firePoint))
                               : nullptr;
            if (!bullet) {
                Tie(unit);
                continue;
            }
            ++m_flyingSeeds;
            bullet->Init(15, unit, Bind<&RopeDrainSkill::OnSeedArrived>(this));
        }
        Start(Draining());
    }

private:
    std::vector<BaseUnit*> VictimsInRange() const {
        std::vector<BaseUnit*> units = enemy->OpponentsWithin(data.range);
        std::erase_if(units, [](const BaseUnit* unit) { return unit->IsType(UnitType::FLY); });
        return units;
    }
    void OnSeedArrived(BaseUnit* unit) {
        --m_flyingSeeds;
        if (unit && !unit->isDead && !enemy->IsSkillBlocked()) Tie(unit);
    }
    void Tie(BaseUnit* unit) {
        auto* rope = EffectSpawner::GetEffect<RopeEffect>(ropeEffect);
        rope->SetData(unit, data.time, enemy);
        rope->onEnd.Add<&RopeDrainSkill::ShowEnd>(this);
        rope->Init();
        if (rope->isAccepted) m_victims.push_back(unit);
    }
    void ShowEnd(RopeEffect* rope) {
        if (const BaseUnit* unit = rope->target) Effect::Show(endEffect, unit->DrawnPosition());
    }

    Routine Draining() {
        constexpr float kMaxFlightTime = 4;
        for (float elapsed = 0; m_flyingSeeds > 0 && elapsed < kMaxFlightTime && !enemy->IsSkillBlocked();
             elapsed += World::Get().clock.delta)
            co_await NextFrame();
        float remaining = data.time, untilDrain = 0;
        while (remaining > 0 && !enemy->IsSkillBlocked()) {
            std::erase_if(m_victims,
                          [&](BaseUnit* unit) { return !unit || unit->isDead || !unit->HasEffect(ropeEffect); });
            if (m_victims.empty()) break;
            const float delta = World::Get().clock.delta;
            remaining -= delta;
            untilDrain -= delta;
            if (untilDrain <= 0) {
                untilDrain = std::max({data.valuePerTime, data.timePerTime, 0.1f});
                DrainVictims();
            }
            co_await NextFrame();
        }
        if (!enemy->isDead) enemy->EndChannel();
    }
    void DrainVictims() {
        const std::vector<PooledRef<BaseUnit>> victims = m_victims;
        for (BaseUnit* unit : victims) {
            if (!unit || unit->isDead) continue;
            const float taken = unit->DamageAfterArmor(data.value, data.damageType);
            unit->ReceiveAttack({data.value, data.damageType, AttackType::DAMAGE_OVER_TIME, enemy});
            Effect::Show(drainEffect, unit->DrawnEffectPoint());
            if (!healsItself) continue;
            enemy->Heal(taken);
            Effect::Show(healEffect, enemy->Position()).Follow(enemy->GetNode());
        }
    }

    std::vector<PooledRef<BaseUnit>> m_victims;
    int m_flyingSeeds = 0;
};
REGISTER_COMPONENT(RopeDrainSkill)
