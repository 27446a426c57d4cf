#include "base/random.h"
#include "base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/harpy_stone.h"
#include "ids/bullet_id.h"

// The harpy drops her stone on the player's units below, and flies faster without it. Some survivors are stunned.
class EnemyHarpySkill0 : public BaseEnemySkill {
public:
    float dropRadius = 0.5f;  // the stone falls when a unit is this near
    FIELDS(BaseEnemySkill, dropRadius)
    OPERATIONS(BaseEnemySkill, DropRock)

    void SetData(const EnemySkillData& numbers) override {
        BaseEnemySkill::SetData(numbers);
        m_speedFactor = 1;
    }
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && !enemy->OpponentsWithin(dropRadius).empty(); }
    void PlaySkill() override {
        enemy->myAnim->ShowPart("rock");
        StartClip("skill0", 0);
    }
    void DropRock() {
        enemy->myAnim->HidePart("rock");
        m_speedFactor *= data.Ratio();
        enemy->ChangeMoveSpeed(this, m_speedFactor);
        if (auto* stone = BulletSpawner::GetBullet<HarpyStone>(BulletId::HARPY_STONE_BULLET, enemy->Position()))
            stone->Init(data.range, Bind<&EnemyHarpySkill0::HitVictims>(this));
    }

private:
    void HitVictims(const std::vector<BaseUnit*>& units, const Vec3&) {
        for (BaseUnit* unit : units) {
            unit->ReceiveAttack({data.value, data.damageType, AttackType::AOE, enemy});
            if (!unit->isDead && Random::Roll(0.2f)) Afflict::Stun(*unit, data.time);
        }
    }
    float m_speedFactor = 1;  // grows with each dropped stone
};
REGISTER_COMPONENT(EnemyHarpySkill0)
