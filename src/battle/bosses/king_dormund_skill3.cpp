#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/damage_box.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Fells everybody in front of him. Badly hurt, he need not be rested for the first time.
class KingDormundSkill3 : public BaseEnemySkill {
public:
    Vec2 place;  // of the blow, as he faces left
    FIELDS(BaseEnemySkill, place)
    OPERATIONS(BaseEnemySkill, ReadySkill3)

    void SetData(const SkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_isPlayed = false;
    }
    bool CheckCondition() override {
        const bool isDesperate = !m_isPlayed && enemy->health < data.Ratio() * enemy->maxHealth;
        return enemy->target && enemy->CheckCanSkill() && (isReady || isDesperate);
    }
    void PlaySkill() override {
        m_isPlayed = true;
        StartClip("skill3");
    }
    void ReadySkill3() {
        const Vec3 at = enemy->FromFeet(place);
        enemy->PlaySkillSound(1);
        for (const float along : {-1.f, 0.f, 1.f}) Effect::Show(EffectId::DORMUND_SKILL3_EXPLODE, at + Vec3{along, 0});
        if (auto* box = BulletSpawner::GetBullet<DamageBox>(BulletId::DAMAGE_BOX, at))
            box->Init({3.5f, 1}, {.damage = BaseUnit::kKnockOut,
                                  .type = DamageType::KO,
                                  .place = at,
                                  .shooter = enemy,
                                  .layer = LayerConstants::ALLY_ONLY,
                                  .sparesFlyers = true});
    }

private:
    bool m_isPlayed = false;
};
REGISTER_COMPONENT(KingDormundSkill3)
