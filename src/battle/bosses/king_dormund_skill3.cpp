#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/damage_box.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Kills all ground units in front of the King. At low health the first use needs no cooldown.
class KingDormundSkill3 : public BaseEnemySkill {
public:
    Vec2 strikeOffset;  // middle of the hit area; for a figure that faces left
    FIELDS(BaseEnemySkill, strikeOffset)
    OPERATIONS(BaseEnemySkill, StrikeInFront)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_hasPlayed = false;
    }
    bool CanPlay() override {
        const bool isDesperate = !m_hasPlayed && enemy->health < data.Ratio() * enemy->maxHealth;
        return enemy->target && enemy->CanUseSkill() && (isReady || isDesperate);
    }
    void PlaySkill() override {
        m_hasPlayed = true;
        StartClip("skill3");
    }
    void StrikeInFront() {
        const Vec3 at = enemy->FigurePoint(strikeOffset);
        enemy->PlaySkillSound(1);
        for (const float along : {-1.f, 0.f, 1.f}) Effect::Show(EffectId::DORMUND_SKILL3_EXPLODE, at + Vec3{along, 0});
        if (auto* box = BulletSpawner::GetBullet<DamageBox>(BulletId::DAMAGE_BOX, at))
            box->Init({3.5f, 1}, {.damage = BaseUnit::kKnockOutDamage,
                                  .type = DamageType::KO,
                                  .position = at,
                                  .shooter = enemy,
                                  .layer = LayerConstants::ALLY_ONLY,
                                  .ignoresFlyers = true});
    }

private:
    bool m_hasPlayed = false;
};
REGISTER_COMPONENT(KingDormundSkill3)
