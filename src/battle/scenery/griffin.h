#pragma once
#include "battle/enemies/base_enemy.h"

// Sits on its perch until somebody walks by below, pounces on him and carries him off. Neither bosses nor those who fly
// are to its taste. Then it flies home and digests.
class Griffin : public Component, public IUpdatable {
public:
    float flySpeed = 4, cooldown = 40;
    Vec2 flyOutPoint{-13, 8};     // off the map: nobody comes back from there
    Vec2 preyPoint{-0.1f, 0.5f};  // its claws, from its feet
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
    void Leave();
    void Land();
    void EndCooldown() { m_canAttack = true; }
    bool FlyTo(Vec2 place);
    void Carry();

    State m_state = State::IDLE;
    Ref<UnitAnimation> m_anim;
    Ref<Animator> m_perch;  // stays where it is
    PooledRef<BaseEnemy> m_prey;
    std::vector<PooledRef<BaseEnemy>>
        m_approaching;  // within reach, but not on the field yet, where everybody sees them
    Vec2 m_home, m_from, m_to;
    float m_jumpTime = 0;
    bool m_canAttack = true;
};
