#pragma once
#include "base_hero_skill.h"
#include "battle/units/stack_bar.h"

// A skill whose bonus grows with its stacks, up to a limit. Most such skills add a stack for each kill. The hero's
// gauge shows the stacks. They are lost when the hero dies.
class StackSkill : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override;
    float Stacks() const { return m_stacks; }
    void AddStack();  // ignored while the hero is dead, when earlier missiles may still kill
    void SetStacks(float stacks);

protected:
    virtual float MaxStacks() const = 0;
    virtual void ApplyBonus(float stacks) = 0;  // replaces the previous bonus
    virtual void OnDeath() { SetStacks(0); }
    void HandleOnKill(const Hit&) { AddStack(); }

private:
    void HandleOnGetKilled(const Hit&) { OnDeath(); }
    Ref<StackBar> m_bar;
    float m_stacks = 0;
};
