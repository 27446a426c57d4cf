#include "battle/battle_events.h"
#include "battle/heroes/base_hero.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/lightning_bolt_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "throne_skill.h"

// Kills units that come too close to the throne. Heroes who revive there are spared for a while, so that they can
// leave.
class ThroneGuard : public ThroneSkill {
public:
    Vec2 firePoint;            // where the bolts start; for a figure that faces left
    EffectId::Value circle{};  // fills the guarded range
    FIELDS(ThroneSkill, firePoint, circle)
    ThroneGuard() { isPassive = true; }

    void SetData(const EnemySkillData& numbers) override {
        ThroneSkill::SetData(numbers);
        m_spared.clear();
        m_watch.Stop();
        m_watch = Start(Watching());
    }

protected:
    void OnStart() override { BattleEvents::NewHeroSpawned.Add<&ThroneGuard::HandleNewHeroSpawned>(this); }

private:
    struct SparedUnit {
        Ref<BaseUnit> unit;
        double until = 0;
    };
    Routine Watching() {
        constexpr float kCheckInterval = 0.25f;
        while (true) {
            co_await Seconds(kCheckInterval);
            if (!CanPlay()) continue;
            for (BaseUnit* unit : enemy->OpponentsWithin(data.range))
                if (!IsSpared(unit)) {
                    Spare(unit);  // from a second bolt
                    Effect::Show(circle, enemy->Position()).FillCircle(data.range);
                    Start(Striking(unit));
                }
        }
    }
    Routine Striking(PooledRef<BaseUnit> victim) {
        co_await Seconds(0.5f);
        BaseUnit* unit = victim;
        if (!unit || unit->isDead) co_return;
        enemy->PlaySkillSound(4);
        if (auto* bolt = BulletSpawner::GetBullet<LightningBoltBullet>(BulletId::DORMUND_DOWN_LIGHTNING))
            bolt->Init(BaseUnit::kKnockOutDamage, DamageType::KO, enemy, unit, enemy->FigurePoint(firePoint), 0.1f);
    }
    bool IsSpared(const BaseUnit* unit) {
        std::erase_if(m_spared,
                      [](const SparedUnit& spared) { return !spared.unit || spared.until <= World::Get().clock.now; });
        return std::ranges::any_of(m_spared, [unit](const SparedUnit& spared) { return spared.unit.Get() == unit; });
    }
    void Spare(BaseUnit* unit) { m_spared.push_back({unit, World::Get().clock.now + double(data.timeStack)}); }
    void HandleNewHeroSpawned(BaseUnit* unit) {
        if (BaseHero* hero = unit->As<BaseHero>()) hero->onHeroRevive.Add<&ThroneGuard::HandleOnRevive>(this);
    }
    void HandleOnRevive(BaseHero* hero) { Spare(hero); }

    std::vector<SparedUnit> m_spared;
    RoutineRef m_watch;
};
REGISTER_COMPONENT(ThroneGuard)
