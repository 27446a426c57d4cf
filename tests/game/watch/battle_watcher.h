#pragma once
#include "law.h"

#include <deque>
#include <map>

class BaseBullet;
struct Hit;

// Looks at all units and missiles of the running battle ten times per game second. When the program of the test ends,
// each one that has broken a law makes the test fail. A test only needs to start it:
//
//     BattleWatcher::Start();
//
// With TELL=1 it also prints all of them at every look.
class BattleWatcher : public Component {
public:
    static BattleWatcher& Start();

    std::string situation;  // what the test is doing, as it shall appear in the report
    void ForgetUnits();     // call it after the test itself has moved or removed units
    void Report(const BaseUnit& unit, const std::string& breach);  // for what only the test can know

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    struct History {
        float firstSeen = 0, lastSeen = 0, targetSince = 0;
        Vec2 place, post;
        const BaseUnit *target = nullptr, *lastOpponent = nullptr;  // only compared
        bool wasFacingRight = false, wasBlocking = false;
        std::deque<float> turns;           // when the unit turned
        std::string skillClip;             // the skill that the unit was playing, if events of its clip were to come
        float lastEvent = 0;               // when the last of them is due
        float lastAttack = -1e9f;          // when an enemy last played a clip of an attack
        std::vector<float> breachSeconds;  // by law: how long the unit has been breaking it
    };
    struct Finding {
        int count = 0;
        float longest = 0;  // seconds
        std::string first;
    };
    Finding& FindingFor(const std::string& breach, const Component& subject, const BaseUnit* other);
    void OnDamageTaken(const Hit& hit);
    void OnEffectRemoved(BaseUnit* unit, StatusEffect* effect);
    History& HistoryOf(const Component& subject);
    Observation Observe(const Component& subject, History& history);
    void CheckUnit(const BaseUnit& unit);
    static bool HasLostSkill(const BaseUnit& unit, History& history);
    void CheckLaws(const Component& subject, const std::string& name, const Observation& now, History& history);
    std::vector<BaseUnit*> m_units;
    std::vector<BaseEnemy*> m_enemies, m_attackers;
    std::vector<BaseBullet*> m_missiles;
    std::map<uint64_t, History> m_histories;  // by the component's id, which changes when it returns to its pool
    std::map<const Node*, float> m_lastHits;
    std::map<std::string, Finding> m_findings;
    float m_lastLook = 0;
};
