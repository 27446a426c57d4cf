#include "battle/units/range.h"
#include "unit_fixture.h"

namespace {
struct Listener : Component {
    std::string heard;
    void Attack(const Hit& hit) { Note("attack", hit.damage); }
    void Deal(const Hit& hit) { Note("deal", hit.damage); }
    void Killed(const Hit& hit) { Note("killed", hit.damage); }
    void Kill(const Hit& hit) { Note("kill", hit.damage); }
    void Crit(const Hit& hit) { Note("crit", hit.damage); }
    void Note(const char* what, float damage) {
        heard += what;
        heard += " ";
        heard += WriteText(damage) + ", ";
    }
    void Follow(BaseUnit& attacker, BaseUnit& victim) {
        attacker.onAttack.Add<&Listener::Attack>(this);
        attacker.onDealDamage.Add<&Listener::Deal>(this);
        attacker.onKill.Add<&Listener::Kill>(this);
        attacker.onCrit.Add<&Listener::Crit>(this);
        victim.onGetKilled.Add<&Listener::Killed>(this);
    }
};
}  // namespace

TEST_F(UnitTest, WhatAHitTakes) {
    struct Case {
        float damage;
        DamageType type;
        float armor, resistance, changeOfType, changeOfAny, left;
    };
    for (const Case& c : std::initializer_list<Case>{
             {40, DamageType::PHYSICS, 100, 0, 0, 0, 80},
             {40, DamageType::PHYSICS, -100, 0, 0, 0, 40},
             {40, DamageType::MAGIC, 1000, 0, 0.5f, -0.25f, 50},
             {40, DamageType::DIRECT, 1000, 1000, 0, 0, 60},
             {40, DamageType::PHYSICS, 0, 0, -1, 0, 100},
             {40, DamageType::PHYSICS, 0, 0, -2, 0, 100},  // a heal, up to all there is
             {BaseUnit::kKnockOut, DamageType::KO, 1000, 0, -1, -1, 0},
         }) {
        BaseUnit& unit = Make();
        unit.armor = c.armor, unit.resistance = c.resistance;
        unit.ChangeDamageTaken(&c.changeOfType, c.changeOfType, BaseUnit::GetDamageChangeType(c.type, false));
        unit.ChangeDamageTaken(&c.changeOfAny, c.changeOfAny, DamageChangeType::ANY);
        Hit(unit, c.damage, c.type);
        EXPECT_FLOAT_EQ(unit.health, c.left) << c.damage << " of type " << WriteText(c.type);
        EXPECT_EQ(unit.isDead, c.left == 0);
    }
}

TEST_F(UnitTest, TheEventsOfAKillingBlow) {
    BaseUnit &attacker = Make(), &victim = Make(30);
    attacker.minDamage = attacker.maxDamage = 40;
    attacker.critChance = 100, attacker.critDamage = 50;
    attacker.target = &victim;
    Listener& listener = Node::Make("listener").Add<Listener>();
    listener.Follow(attacker, victim);
    attacker.Attack();
    // An overkill counts only what there was; who listens to attacks hears of the blow as it was struck.
    EXPECT_EQ(listener.heard, "crit 60, deal 30, kill 30, killed 30, attack 40, ");
    listener.heard.clear();
    attacker.Attack();
    EXPECT_EQ(listener.heard, "crit 60, attack 40, ") << "a corpse is not killed again";
    attacker.target = nullptr;
    attacker.Attack();
    Hit(Make(5), 10);
}

TEST_F(UnitTest, ImmortalUnitsAreOnlyHealed) {
    BaseUnit& unit = Make();
    Hit(unit, 50);
    unit.SetImmortalFor(2);
    Hit(unit, BaseUnit::kKnockOut, DamageType::KO);
    EXPECT_EQ(unit.health, 50);
    unit.Heal(20);
    EXPECT_EQ(unit.health, 70);
    Pass(1);
    unit.SetImmortalFor(5);
    Pass(4.9);
    Hit(unit, 10);
    EXPECT_EQ(unit.health, 70) << "the second call counts anew";
    Pass(0.2);
    Hit(unit, 10);
    EXPECT_EQ(unit.health, 60);
}

TEST_F(UnitTest, TheEnemiesBehindTheTarget) {
    BaseUnit &tower = Make(), &a = Make(), &b = Make(), &c = Make(), &d = Make();
    tower.myRange = &tower.GetNode().Add<Range>();
    tower.myRange->list = {&a, &b, &c, &d};
    tower.target = &b;
    c.isDead = true;
    EXPECT_EQ(tower.FindDetectedEnemy(0), &b);
    EXPECT_EQ(tower.FindDetectedEnemy(1), &d);
    EXPECT_EQ(tower.FindDetectedEnemy(2), &b) << "nobody left: the target itself";
    BaseUnit& stranger = Make();
    tower.target = &stranger;
    EXPECT_EQ(tower.FindDetectedEnemy(1), &stranger);
}
