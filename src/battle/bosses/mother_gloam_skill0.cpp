#include "base/random.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/ground_position.h"
#include "battle/heroes/base_hero.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/straight_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/scoped_effect.h"

// Meteors fall on some units nearby, heroes first, and set their victims on fire. Each place is marked early enough for
// units to leave it. Meteors that are left over follow the first one.
class MotherGloamSkill0 : public BaseEnemySkill {
public:
    EffectId::Value warning{};  // where a meteor will land
    SoundChoice fallSound, impactSound;
    FIELDS(BaseEnemySkill, warning, fallSound, impactSound)
    OPERATIONS(BaseEnemySkill, CallMeteors)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !enemy->OpponentsWithin(data.range).empty(); }
    void PlaySkill() override {
        ChoosePlaces();
        if (!m_places.empty()) enemy->Face(m_places[0]);
        StartClip("skill0", 0);
    }
    void CallMeteors() {
        for (size_t i = 0; i < m_places.size(); ++i) Start(MeteorFalling(0.3f * float(i), m_places[i]));
    }

private:
    void ChoosePlaces() {
        std::vector<BaseUnit*> units = Random::Shuffled(enemy->OpponentsWithin(data.range));
        std::stable_partition(units.begin(), units.end(), [](BaseUnit* unit) { return unit->As<BaseHero>(); });
        m_places.clear();
        if (units.size() > size_t(data.stack)) units.resize(size_t(data.stack));
        for (const BaseUnit* unit : units) {
            const Vec2 scatter{Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f)};
            m_places.push_back(GroundPosition(unit->GetFuturePosition(1) + scatter));
        }
        if (!units.empty()) m_places.resize(size_t(data.stack), Vec3(m_places[0]));
    }
    Routine MeteorFalling(float delay, Vec3 place) {
        co_await Seconds(delay);
        const ScopedEffect marker(Effect::Show(warning, place).FillCircle(data.radius));
        co_await Seconds(1.9f);
        fallSound.Play();
        co_await Seconds(0.5f);
        const Vec3 from = place + Vec3(-5, 10);
        if (auto* meteor = BulletSpawner::GetBullet<StraightBullet>(BulletId::FALL_FREE_BULLET, from))
            meteor->Init(place, 25, Bind<&MotherGloamSkill0::Explode>(this));
        co_await Seconds(0.5f);
    }
    void Explode(BaseBullet* meteor) {
        const Vec3 place = meteor->GetNode().Position();
        impactSound.Play();
        Effect::Show(EffectId::MOTHER_GLOAM_EXPLODE, place).FillCircle(data.radius);
        if (auto* area = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE, place))
            area->Init(data.radius, {.damage = data.value,
                                     .type = data.damageType,
                                     .position = place,
                                     .shooter = enemy,
                                     .onHit = Bind<&MotherGloamSkill0::Burn>(this),
                                     .layer = LayerConstants::ALLY_ONLY});
    }
    void Burn(BaseUnit* unit) { Afflict::Burn(*unit, unit->maxHealth * data.Ratio(), data.time, enemy); }
    std::vector<Vec3> m_places;  // where the meteors of the current cast will land
};
REGISTER_COMPONENT(MotherGloamSkill0)
