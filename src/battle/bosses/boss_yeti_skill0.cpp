#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/ice_age.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Ice age: he stands still, accepts no debuff, and freezes all around.
class BossYetiSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, Charge, ReleaseIceAge, ReadyAttack)
    void SetData(const SkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        ReadyAttack();
    }
    bool CheckCondition() override {
        return BaseEnemySkill::CheckCondition() && !enemy->FoesWithin(data.range).empty();
    }
    void PlaySkill() override {
        enemy->Immune();
        StartClip("skill0");
    }
    void Charge() {
        enemy->PlaySkillSound(0);
        Effect::Show(EffectId::YETI_CHARGE_1, enemy->Position());
        Effect::Show(EffectId::YETI_CHARGE_2, enemy->EffectPoint());
    }
    void ReleaseIceAge() {
        enemy->PlaySkillSound(1);
        Effect::Show(EffectId::ICE_AGE, enemy->Position()).Fill(data.range);
        if (auto* ice = BulletSpawner::GetBullet<IceAge>(BulletId::ICE_AGE, enemy->Position())) {
            ice->SetShooter(enemy);
            ice->Init(data.value, data.time, data.range);
        }
    }
    void ReadyAttack() { enemy->RemoveImmune(); }
};
REGISTER_COMPONENT(BossYetiSkill0)
