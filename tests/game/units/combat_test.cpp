#include "battle/units/detection_range.h"
#include "unit_fixture.h"

namespace {
struct CombatListener : Component {
    std::string eventLog;
    void OnAttack(const Hit& hit) { LogEvent("attack", hit.damage); }
    void OnDamageDealt(const Hit& hit) { LogEvent("deal", hit.damage); }
    void OnVictimKilled(const Hit& hit) { LogEvent("killed", hit.damage); }
    void OnKill(const Hit& hit) { LogEvent("kill", hit.damage); }
    void OnCrit(const Hit& hit) { LogEvent("crit", hit.damage); }
    void LogEvent(const char* what, float damage) {
        eventLog += what;
        eventLog += " ";
        eventLog += WriteText(damage) + ", ";
    }
    void ListenTo(BaseUnit& attacker, BaseUnit& victim) {
        attacker.onAttack.Add<&CombatListener::OnAttack>(this);
        attacker.onDealDamage.Add<&CombatListener::OnDamageDealt>(this);
        attacker.onKill.Add<&CombatListener::OnKill>(this);
        attacker.onCrit.Add<&CombatListener::OnCrit>(this);
        victim.onGetKilled.Add<&CombatListener::OnVictimKilled>(this);
    }
};
}  // namespace

TEST_F(UnitTest, HitsReduceTheHealthByTypeAndArmour) {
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
             {40, DamageType::PHYSICS, 0, 0, -2, 0, 100},  // heals, up to the maximum health
             {BaseUnit::kKnockOutDamage, DamageType::KO, 1000, 0, -1, -1, 0},
         }) {
        BaseUnit& unit = MakeUnit();
        unit.armor = c.armor, unit.resistance = c.resistance;
        unit.ChangeDamageTaken(&c.changeOfType, c.changeOfType, DamageChangeType(c.type));
        unit.ChangeDamageTaken(&c.changeOfAny, c.changeOfAny, DamageChangeType::ANY);
        DealDamage(unit, c.damage, c.type);
        EXPECT_FLOAT_EQ(unit.health, c.left) << c.damage << " of type " << WriteText(c.type);
        EXPECT_EQ(unit.isDead, c.left == 0);
    }
}

TEST_F(UnitTest, KillingHitsRaiseAllEvents) {
    BaseUnit &attacker = MakeUnit(), &victim = MakeUnit(30);
    attacker.minDamage = attacker.maxDamage = 40;
    attacker.critChance = 100, attacker.critDamage = 50;
    attacker.target = &victim;
    CombatListener& listener = Node::Make("listener").Add<CombatListener>();
    listener.ListenTo(attacker, victim);
    attacker.Attack();
    // Damage events report only the health that was left. Attack events report the full damage.
    EXPECT_EQ(listener.eventLog, "crit 60, deal 30, kill 30, killed 30, attack 40, ");
    listener.eventLog.clear();
    attacker.Attack();
    EXPECT_EQ(listener.eventLog, "crit 60, attack 40, ") << "a dead unit is not killed again";
    attacker.target = nullptr;
    attacker.Attack();
    DealDamage(MakeUnit(5), 10);
}

TEST_F(UnitTest, ImmortalUnitsAreOnlyHealed) {
    BaseUnit& unit = MakeUnit();
    DealDamage(unit, 50);
    unit.SetImmortalFor(2);
    DealDamage(unit, BaseUnit::kKnockOutDamage, DamageType::KO);
    EXPECT_EQ(unit.health, 50);
    unit.Heal(20);
    EXPECT_EQ(unit.health, 70);
    RunSeconds(1);
    unit.SetImmortalFor(5);
    RunSeconds(4.9);
    DealDamage(unit, 10);
    EXPECT_EQ(unit.health, 70) << "the second call restarts the duration";
    RunSeconds(0.2);
    DealDamage(unit, 10);
    EXPECT_EQ(unit.health, 60);
}

TEST_F(UnitTest, FindsTheEnemiesBehindTheTarget) {
    BaseUnit &tower = MakeUnit(), &a = MakeUnit(), &b = MakeUnit(), &c = MakeUnit(), &d = MakeUnit();
    tower.myRange = &tower.GetNode().Add<DetectionRange>();
    tower.myRange->units = {&a, &b, &c, &d};
    tower.target = &b;
    c.isDead = true;
    EXPECT_EQ(tower.FindDetectedEnemy(0), &b);
    EXPECT_EQ(tower.FindDetectedEnemy(1), &d);
    EXPECT_EQ(tower.FindDetectedEnemy(2), &b) << "without another enemy, the target itself";
    BaseUnit& undetected = MakeUnit();
    tower.target = &undetected;
    EXPECT_EQ(tower.FindDetectedEnemy(1), &undetected);
}
