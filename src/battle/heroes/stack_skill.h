#pragma once
#include "base_hero_skill.h"
#include "battle/units/stack_bar.h"

// Something that grows, mostly with kills, up to a limit. The hero's gauge shows it, and he loses all when he falls.
class StackSkill : public BaseHeroSkill, public ISpawnListener {
public:
    void OnSpawn() override;
    float Stacks() const { return m_stacks; }
    void AddStack();  // but not for what still kills in his name when he has fallen
    void SetStacks(float stacks);

protected:
    virtual float MaxStacks() const = 0;
    virtual void ApplyBonus(float stacks) = 0;  // in place of what he had from it
    virtual void OnDeath() { SetStacks(0); }
    void HandleOnKill(const Hit&) { AddStack(); }

private:
    void HandleOnGetKilled(const Hit&) { OnDeath(); }
    Ref<StackBar> m_bar;
    float m_stacks = 0;
};
