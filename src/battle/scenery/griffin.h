#pragma once
#include "battle/enemies/base_enemy.h"

// Waits on its perch until an enemy comes near, and carries the enemy off the map. Then the griffin returns and rests
// for its cooldown. It ignores bosses and flyers.
class Griffin : public Component, public IUpdatable {
public:
    float flySpeed = 4, cooldown = 40;
    Vec2 flyOutPoint{-13, 8};     // off the map, where the prey dies
    Vec2 preyPoint{-0.1f, 0.5f};  // the claws, from the griffin's feet
    std::string cry;
    FIELDS(Component, flySpeed, cooldown, flyOutPoint, preyPoint, cry)
    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override { UpdateManager::Instance().Register(*this); }
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    enum class State { IDLE, JUMP, FLY, RETURN };
    void Fidget();
    void Catch(BaseEnemy& enemy);
    void Jump();
    void Seize();
    void KillPrey();
    void Land();
    void EndCooldown() { m_canAttack = true; }
    bool FlyTo(Vec2 place);
    void Carry();

    State m_state = State::IDLE;
    Ref<UnitAnimation> m_anim;
    Ref<Animator> m_perch;  // the empty perch, shown during the flight; at rest the perch is part of m_anim
    PooledRef<BaseEnemy> m_prey;
    std::vector<PooledRef<BaseEnemy>> m_approaching;  // in range, but not yet on the visible map
    Vec2 m_home, m_from, m_to;
    float m_jumpTime = 0;
    bool m_canAttack = true;
};
