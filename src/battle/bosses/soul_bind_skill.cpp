#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/heroes/base_hero.h"
#include "battle/statuses/soul_bind_effect.h"
#include "ids/effect_id.h"

// Binds some units nearby with beams of light, heroes first. Units that are still bound at the end of the spell die.
// Removing the beam saves a unit, and the caster's death frees all.
class SoulBindSkill : public BaseEnemySkill {
public:
    Vec2 firePoint;  // where the beams start; for a figure that faces left
    SoundChoice startSound, loopSound, endSound;
    FIELDS(BaseEnemySkill, firePoint, startSound, loopSound, endSound)
    OPERATIONS(BaseEnemySkill, BindVictims, KillBoundVictims)

    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !enemy->OpponentsWithin(data.range).empty(); }
    void PlaySkill() override {
        startSound.Play();
        StartClip("skill1");
    }
    void BindVictims() {
        constexpr float kExtraTime = 1.5f;  // the beams last until the last clip or the caster's death removes them
        std::vector<BaseUnit*> victims = enemy->OpponentsWithin(data.range);
        if (victims.empty()) return SetReady(true);
        loopSound.Play();
        std::stable_partition(victims.begin(), victims.end(), [](BaseUnit* unit) { return unit->As<BaseHero>(); });
        if (victims.size() > size_t(data.value)) victims.resize(size_t(data.value));
        for (BaseUnit* unit : victims) {
            auto* beam = EffectSpawner::GetEffect<SoulBindEffect>(EffectId::LADY_ASHGRIN_SOUL_BIND);
            beam->SetData(unit, data.time + kExtraTime);
            beam->Init(enemy->FigurePoint(firePoint), unit);
        }
        m_victims.assign(victims.begin(), victims.end());
        auto* ground = EffectSpawner::GetEffect(EffectId::LADY_ASHGRIN_SOUL_BIND_GROUND);
        ground->SetData(enemy->Position(), data.time, data.range);
        ground->Init();
        m_ground = ground;
        enemy->BeginChannel();
        Invoke<&SoulBindSkill::StopSkill>(data.time);
    }
    void KillBoundVictims() {
        endSound.Play();
        for (BaseUnit* unit : ReleaseVictims())
            unit->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME, enemy});
    }

protected:
    void OnCreate() override {
        BaseEnemySkill::OnCreate();
        enemy->onGetKilled.Add<&SoulBindSkill::HandleOnGetKilled>(this);
    }

private:
    std::vector<BaseUnit*> ReleaseVictims() {  // returns the units that were still bound
        std::vector<BaseUnit*> held;
        for (BaseUnit* unit : std::exchange(m_victims, {}))
            if (StatusEffect* beam = unit ? unit->FindEffect(EffectId::LADY_ASHGRIN_SOUL_BIND) : nullptr) {
                beam->Remove();
                held.push_back(unit);
            }
        return held;
    }
    void HandleOnGetKilled(const Hit&) {
        ReleaseVictims();
        if (BattleEffect* ground = m_ground) ground->Remove();
    }
    void StopSkill() {
        if (!enemy->isDead) enemy->EndChannel("skill1_end");
    }
    std::vector<PooledRef<BaseUnit>> m_victims;
    PooledRef<BattleEffect> m_ground;
};
REGISTER_COMPONENT(SoulBindSkill)
