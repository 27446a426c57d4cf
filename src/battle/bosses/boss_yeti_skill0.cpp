#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/ice_age.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Ice age: freezes all units around the yeti, which accepts no debuffs while it casts.
class BossYetiSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, Charge, ReleaseIceAge, EndImmunity)
    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        EndImmunity();
    }
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !enemy->OpponentsWithin(data.range).empty(); }
    void PlaySkill() override {
        enemy->AddDebuffImmunity();
        StartClip("skill0");
    }
    void Charge() {
        enemy->PlaySkillSound(0);
        Effect::Show(EffectId::YETI_CHARGE_1, enemy->Position());
        Effect::Show(EffectId::YETI_CHARGE_2, enemy->EffectPoint());
    }
    void ReleaseIceAge() {
        enemy->PlaySkillSound(1);
        Effect::Show(EffectId::ICE_AGE, enemy->Position()).FillCircle(data.range);
        if (auto* ice = BulletSpawner::GetBullet<IceAge>(BulletId::ICE_AGE, enemy->Position())) {
            ice->shooter = enemy;
            ice->Init(data.value, data.time, data.range);
        }
    }
    void EndImmunity() { enemy->RemoveDebuffImmunity(); }
};
REGISTER_COMPONENT(BossYetiSkill0)
