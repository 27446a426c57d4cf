#include "base/random.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A storm of lightning around the boss, who cannot be attacked while she casts it.
class MotherGloamSkill1 : public BaseEnemySkill {
public:
    EffectId::Value circle{};  // where lightning strikes
    FIELDS(BaseEnemySkill, circle)
    OPERATIONS(BaseEnemySkill, StartStorm)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !enemy->OpponentsWithin(data.range).empty(); }
    void PlaySkill() override {
        enemy->HideFor(data.time + 1);
        StartClip("skill1", 1);
    }
    void StartStorm() {
        enemy->BeginChannel();
        Start(Storming());
    }

private:
    Routine Storming() {
        for (float elapsed = 0; elapsed < data.time && !enemy->isDead; elapsed += data.timePerTime) {
            for (int i = 0; i < data.stack; ++i) {
                const float angle = Random::Range(0.f, 6.2832f), distance = Random::Range(0.f, data.range);
                Start(Striking(enemy->Position() + Vec3(std::sin(angle), std::cos(angle)) * distance));
            }
            co_await Seconds(data.timePerTime);
        }
        if (!enemy->isDead) enemy->EndChannel();
    }
    Routine Striking(Vec3 place) {
        co_await Seconds(Random::Range(0.f, data.timePerTime));
        Effect::Show(EffectId::MOTHER_GLOAM_LIGHTNING, place);
        enemy->PlaySkillSound(2);
        co_await Seconds(0.25f);
        Effect::Show(circle, place).FillCircle(data.radius);
        if (auto* area = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE, place))
            area->Init(data.radius, {.damage = data.value,
                                     .type = data.damageType,
                                     .position = place,
                                     .shooter = enemy,
                                     .onHit = Bind<&MotherGloamSkill1::Slow>(this),
                                     .layer = LayerConstants::ALLY_ONLY});
    }
    void Slow(BaseUnit* unit) { Afflict::Slow(*unit, data.ratio, data.time1); }
};
REGISTER_COMPONENT(MotherGloamSkill1)
