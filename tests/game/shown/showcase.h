#pragma once
#include "../watch/battle_sweep.h"
#include "promises.h"

// A battle in which all units do what they can, one after the other, until the promises of their templates are kept.
// Most skills wait for an occasion: hence several rounds, with random enemies.
class Showcase : public BattleSweep {
public:
    using Names = Promises::Names;
    Showcase(Promises& promises, int map, unsigned variation);
    int rounds = 1;  // for each unit

    void ShowEnemies();
    void ShowCursedHero();
    void ShowHeroes(int skin);
    void ShowTowers();
    void ShowItems();
    void ShowScenery(const Names& templates);  // with this map's waves

private:
    static constexpr int kAllSkills = -1;
    // Calls `act` until all promises of the templates are kept: first with all skills together, then with each alone.
    void ActUntilKept(const Names& templates, size_t skills, const std::function<void(int round, int skill)>& act);
    void WriteDown() { m_promises.Keep(m_recorder.TakeNames(), m_acting, m_idle); }
    template<class Skill>
    void SetIdle(const std::vector<Skill>& skills, int shown);  // all others; with kAllSkills none can be told apart

    void ShowEnemy(BaseEnemy& enemy, int round, int skill);
    void ShowHero(BaseHero& hero, int round);
    RoadPlace OnRoad(float distance) const { return {m_gate.gate, m_gate.lane, distance}; }
    BaseHero& SpawnDefender(int id, float distance, float health = 2000);  // without skills
    void SpawnWave(float health, bool isFlying = false);  // four enemies, but no bosses, near the middle
    static void LearnSkill(int hero, int skill);          // forgets the others; kHeroSkills: none
    static void KnockOut(BaseUnit& unit);
    template<class T>
    static void KnockOutAll();

    Promises& m_promises;
    ShownRecorder& m_recorder;
    Names m_acting, m_idle;  // templates that act, and classes of their skills
    RoadPlace m_gate;
    float m_middle = 0;  // where most fights take place, as a distance from the gate
    size_t m_slot = 0;   // the nearest one
};
