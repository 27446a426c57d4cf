#pragma once
#include "base_hero.h"

// The circle in which a hero gains experience for each enemy that dies, regardless of the killer.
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
