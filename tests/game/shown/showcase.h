#pragma once
#include "../watch/battle_sweep.h"
#include "promises.h"

// A battle in which all units do what they can, one after the other, until the promises of their templates are kept.
// Each has a few rounds, with other enemies and accidents, since most skills wait for an occasion.
class Showcase : public BattleSweep {
public:
    Showcase(Promises& promises, int map);

    void ShowEnemies();
    void ShowHeroes(int skin);
    void ShowTowers();
    void ShowItems();
    void ShowScenery(const Promises::Names& templates);  // that of this map, which also has waves

private:
    using Names = Promises::Names;
    // Calls `act` for each part, such as a skill that is shown alone, until all promises of the templates are kept. It
    // returns the components that had to be idle.
    void GiveTurns(const Names& templates, size_t parts, const std::function<Names(int round, size_t part)>& act);
    void WriteDown(const Names& templates, const Names& idle = {}) {
        m_promises.Keep(m_recorder.TakeNames(), templates, idle);
    }

    void ShowEnemy(BaseEnemy& enemy, int round, const std::function<void()>& rest);
    void ShowHero(BaseHero& hero, int round);
    RoadPlace On(float distance) const { return {m_gate.gate, m_gate.lane, distance}; }
    BaseHero& SpawnDefender(int id, float distance, float health = 2000);  // without skills
    void SpawnWave(float health);                                          // any four enemies but bosses
    static void LearnSkill(int hero, size_t skill);                        // alone; all for kAllSkills
    static void KnockOut(BaseUnit& unit);

    Promises& m_promises;
    ShownRecorder& m_recorder;
    RoadPlace m_gate;
    float m_middle = 0;  // where most fights take place, as a distance from the gate
};
