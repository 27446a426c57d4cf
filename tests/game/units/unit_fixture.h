#pragma once
#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"

#include <gtest/gtest.h>

// A world that runs only the rules: nothing is drawn, and time passes only in RunSeconds.
struct UnitTest : testing::Test {
    World world;

    template<class T = BaseUnit>
    T& MakeUnit(float health = 100, int layer = 8) {
        Node& node = Node::Make("unit");
        node.SetActive(false);
        node.SetLayer(layer);
        node.Add<Collider>().SetRadius(0.1f);
        T& unit = node.Add<T>();
        unit.maxHealth = health;
        unit.maxMoveSpeed = 2, unit.maxAttackInterval = 1;
        unit.maxDamage = 20, unit.minDamage = 10;
        node.SetActive(true);
        unit.Init();
        return unit;
    }
    void RunSeconds(double seconds) {  // in frames of 1/50 s
        for (int i = 0; i < int(seconds * 50 + 0.5); ++i) world.RunFrame(0.02f);
    }
    static void DealDamage(BaseUnit& victim, float damage, DamageType type = DamageType::DIRECT,
                           BaseUnit* attacker = nullptr) {
        victim.ReceiveAttack({damage, type, AttackType::AOE, attacker});
    }
};
