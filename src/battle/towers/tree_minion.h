#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"
#include "minion_rally_module.h"
#include "parabola.h"

class TreeGolemTower;

// A seed on legs. Thrown to its tower's rally point it walks to a place of its own there and waits. It runs at the
// first enemy on the ground that it sees and bursts: all whom it sees then are hurt and slowed. It sees nobody on its
// way, and nobody can fight it.
class TreeMinion : public BaseUnit, public IUpdatable {
public:
    enum class AIState { IDLE, RALLY, CHASE };
    EffectId::Value myExplosion = EffectId::ACORN_RUNNER_BURST;
    SoundChoice explodeSound;
    FIELDS(BaseUnit, maxMoveSpeed, myExplosion, explodeSound)
    OPERATIONS(BaseUnit, Flip)

    Ref<TreeGolemTower> myTower;
    MinionRallyModule minionRallyModule;

    using BaseUnit::Init;
    void Init(float flightTime);  // thrown from where it is
    void SetNewRallyPoint(const Vec3& point);
    AIState MyAIState() const { return m_state; }
    void Flip() { SetFacingRight(!IsFacingRight()); }
    void SelectUnit() override;  // its tower
    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void OnEnemyGetOutRange(BaseUnit* enemy) override;
    void UpdateManually() override;
    bool CanBeRaised() const override { return false; }

protected:
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override;

private:
    void SetAIState(AIState state);
    void Fly();
    void TurnAround();
    void TurnAroundLater();
    void Explode();

    AIState m_state = AIState::IDLE;
    Parabola m_trajectory;
    float m_flightElapsed = 0, m_flightTime = 0;  // equal once it has landed
};
