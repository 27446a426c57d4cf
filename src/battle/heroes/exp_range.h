#pragma once
#include "base_hero.h"

// A hero learns from every enemy that falls within this circle, whoever felled it.
class ExpRange : public Component {
public:
    Ref<BaseHero> hero;  // the one above it

protected:
    void OnCreate() override { hero = GetNode().GetInParents<BaseHero>(); }
    void OnStart() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;

private:
    void HandleOnGetKilled(const Hit& hit);
};
