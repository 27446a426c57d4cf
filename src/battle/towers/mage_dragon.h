#pragma once
#include "battle/units/base_unit.h"
#include "ids/bullet_id.h"

class DragonFire;
class HealthBarModule;
class SummonDragonSkill;

// Flies to its post inside the egg, breaks out there and spits at whoever comes near. Now and then it breathes fire on
// a place on the ground, and sees nothing else meanwhile. Its clips call when the shell breaks and when a shot leaves.
class MageDragon : public BaseUnit, public IUpdatable {
public:
    enum class AI_STATE { EGG, IDLE, MOVE, ATTACK, SKILL, DIE };
    BulletId::Value fireBall = BulletId::MAGE_BALL, fire = BulletId::HATCHLING_BREATH;
    Vec2 firePoint{-0.2f, 0.35f};  // from its feet, as it faces left
    std::string hatchSound, attackSound, breathSound, dieSound;
    FIELDS(BaseUnit, fireBall, fire, firePoint, hatchSound, attackSound, breathSound, dieSound, maxRegenRate)
    OPERATIONS(BaseUnit, PlayHatchSound, FinishHatching, CastSkill)

    void Hatch(const SummonDragonSkill& skill, int level, const Vec3& post);  // a new life, as an egg
    void OnUpgrade(const SummonDragonSkill& skill, int level);                // whole again, and stronger
    void Rally(const Vec3& post);
    void RemoveFromBattle();
    AI_STATE MyAIState() const { return m_state; }

    void PlayHatchSound();  // of its egg
    void FinishHatching();
    void Attack() override;
    void CastSkill();
    void UpdateManually() override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void SetDetectable(bool isSeen) override;
    bool CanTakeDamage() const override { return !isDead; }
    std::string MyName() const override;
    std::string GetUnitTagKey() const override { return "tower/dragon_tag_" + std::to_string(id); }

protected:
    void OnCreate() override;
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    void TakeDamage(const Hit& hit) override;
    void ShowHealthBar() override;
    void HandleOnGetKilled(const Hit& hit) override;

private:
    void SetMyAIState(AI_STATE state);
    void InitLevel(const SummonDragonSkill& skill, int level);  // whole, with the numbers of this level
    void SetAnimation(const std::string& trigger);
    bool FlyToPost();  // true once it is there
    void Fight();
    Vec3 FirePoint() const;
    void StopFire();
    void StopCastSkill();
    void Regenerate();
    void AllowRegen() { m_canRegen = true; }
    void EndCooldown() { m_isSkillReady = true; }
    void ReturnToPool() { GetNode().Recycle(); }

    Ref<HealthBarModule> m_healthBar;
    PooledRef<DragonFire> m_currentFire;
    AI_STATE m_state = AI_STATE::EGG;
    Vec3 m_post, m_skillPos;
    float m_skillDPS = 0, m_skillTime = 0, m_skillCooldown = 0;
    bool m_isHatching = false, m_isSkillReady = false, m_canRegen = false;
};
