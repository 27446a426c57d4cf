#pragma once
#include "battle/units/base_unit.h"
#include "ids/bullet_id.h"

class DragonFire;
class HealthBarModule;
class SummonDragonSkill;

// A dragon that a TempleDruid summons. It flies to the rally point as an egg, hatches there and shoots at enemies in
// range. Its skill breathes fire at a position on the ground; meanwhile the dragon detects no enemies. Clip events
// finish the hatching and release the shots.
class MageDragon : public BaseUnit, public IUpdatable {
public:
    enum class AI_STATE { EGG, IDLE, MOVE, ATTACK, SKILL, DIE };
    BulletId::Value fireBall = BulletId::MAGE_BALL, fire = BulletId::HATCHLING_BREATH;
    Vec2 firePoint{-0.2f, 0.35f};  // relative to the dragon's position, when facing left
    std::string hatchSound, attackSound, breathSound, dieSound;
    FIELDS(BaseUnit, fireBall, fire, firePoint, hatchSound, attackSound, breathSound, dieSound, maxRegenRate)
    OPERATIONS(BaseUnit, PlayHatchSound, FinishHatching, CastSkill)

    void Summon(const SummonDragonSkill& skill, int level, const Vec3& rallyPoint);  // starts a new life as an egg
    void OnUpgrade(const SummonDragonSkill& skill, int level);                       // also restores full health
    void Rally(const Vec3& rallyPoint);
    void RemoveFromBattle();
    AI_STATE MyState() const { return m_state; }
    const Vec3& RallyPoint() const { return m_rallyPoint; }

    void PlayHatchSound();  // for a clip event
    void FinishHatching();
    void Attack() override;
    void CastSkill();
    void UpdateManually() override;
    void OnUnitLeftRange(BaseUnit* enemy) override;
    void SetDetectable(bool isSeen) override;
    bool CanTakeDamage() const override { return !isDead; }
    std::string MyName() const override;
    std::string GetDescriptionKey() const override { return "tower/dragon_tag_" + std::to_string(id); }

protected:
    void OnCreate() override;
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;
    void TakeDamage(const Hit& hit) override;
    void ShowHealthBar() override;
    void HandleOnGetKilled(const Hit& hit) override;

private:
    void SetMyState(AI_STATE state);
    void InitLevel(const SummonDragonSkill& skill, int level);  // sets the level's stats and full health
    void SetAnimation(const std::string& trigger);
    bool FlyToRallyPoint();  // returns true on arrival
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
    Vec3 m_rallyPoint, m_fireTarget;
    float m_fireDamagePerSec = 0, m_fireDuration = 0, m_fireCooldown = 0;
    bool m_isHatching = false, m_isSkillReady = false, m_canRegen = false;
};
