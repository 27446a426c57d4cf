#pragma once
#include "base_hero.h"

// The circle around a hero in which each enemy's death gives experience to the hero, whatever has killed the enemy.
class ExpRange : public Component {
public:
    Ref<BaseHero> hero;  // found among the parent objects

protected:
    void OnCreate() override { hero = GetNode().GetInParents<BaseHero>(); }
    void OnStart() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    void HandleOnGetKilled(const Hit& hit);
};
