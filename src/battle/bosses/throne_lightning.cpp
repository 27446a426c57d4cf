#include "base/random.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/statuses/affect_stat_effect.h"
#include "ids/effect_id.h"
#include "throne_skill.h"

// The King thumps the floor for a while. Then lightning strikes one hero and some other units, and slows them.
class ThroneLightning : public ThroneSkill {
public:
    Vec2 firePoint;          // where the light gathers; for a figure that faces left
    EffectId::Value bolt{};  // on each victim
    FIELDS(ThroneSkill, firePoint, bolt)
    OPERATIONS(ThroneSkill, Charge)

    bool CanPlay() override { return ThroneSkill::CanPlay() && !enemy->OpponentsWithin(kReach).empty(); }
    void PlaySkill() override {
        StartClip("skill2", 3);
        for (BaseUnit* unit : Victims()) Start(Striking(unit, 2.5f + Random::Range(0.f, 0.5f)));
    }
    void Charge() { Effect::Show(EffectId::DORMUND_LIGHTNING_INIT, enemy->FigurePoint(firePoint)); }

private:
    std::vector<BaseUnit*> Victims() const {
        std::vector<BaseUnit*> units = Random::Shuffled(enemy->OpponentsWithin(kReach));
        size_t maxVictims = size_t(std::max(data.stack, 0.f));
        if (const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes(); !heroes.empty()) {
            BaseUnit* hero = Random::Pick(heroes);
            std::erase(units, hero);
            units.insert(units.begin(), hero);
            maxVictims = std::max<size_t>(maxVictims, 1);
        }
        if (units.size() > maxVictims) units.resize(maxVictims);
        return units;
    }
    Routine Striking(PooledRef<BaseUnit> victim, float delay) {  // also slows the victim for `delay` seconds
        co_await Seconds(delay);
        BaseUnit* unit = victim;
        if (!unit || unit->isDead) co_return;
        Effect::Show(bolt, unit->DrawnPosition());
        enemy->PlaySkillSound(4);
        unit->ReceiveAttack({data.value, data.damageType, AttackType::RANGED, enemy});
        if (unit->isDead) co_return;
        AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::MOVE_SPEED, StatType::MOVE_SPEED, {.fraction = -data.Ratio()},
                                     delay);
        AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::ATTACK_SPEED, StatType::ATTACK_SPEED,
                                     {.fraction = -data.Ratio1()}, delay);
    }
};
REGISTER_COMPONENT(ThroneLightning)
