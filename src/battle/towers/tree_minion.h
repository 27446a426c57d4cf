#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"
#include "minion_rally_module.h"
#include "parabola.h"

class TreeGolemTower;

// A walking seed that a TreeGolemTower throws to its rally point. It waits at a random position there, runs at the
// first ground enemy in range and explodes, which damages and slows all enemies in range. It detects no enemies while
// it returns to its position, and cannot be attacked.
class TreeMinion : public BaseUnit, public IUpdatable {
public:
    enum class AI_STATE { IDLE, RALLY, CHASE };
    EffectId::Value myExplosion = EffectId::ACORN_RUNNER_BURST;
    SoundChoice explodeSound;
    FIELDS(BaseUnit, maxMoveSpeed, myExplosion, explodeSound)
    OPERATIONS(BaseUnit, Flip)

    Ref<TreeGolemTower> myTower;
    MinionRallyModule minionRallyModule;

    using BaseUnit::Init;
    void Init(float flightTime);  // starts the flight from the current position
    void SetNewRallyPoint(const Vec3& point);
    AI_STATE MyState() const { return m_state; }
    void Flip() { SetFacingRight(!IsFacingRight()); }
    void SelectUnit() override;  // selects the tower
    void OnUnitEnteredRange(BaseUnit* enemy) override;
    void OnUnitLeftRange(BaseUnit* enemy) override;
    void UpdateManually() override;
    bool CanBeRaised() const override { return false; }

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;

private:
    void SetMyState(AI_STATE state);
    void Fly();
    void TurnAround();
    void TurnAroundLater();
    void Explode();

    AI_STATE m_state = AI_STATE::IDLE;
    Parabola m_trajectory;
    float m_flightElapsed = 0, m_flightTime = 0;  // equal after the landing
};
