#pragma once
#include "defence.h"
#include "engine/engine.h"

class BaseHero;
class BattleRun;
struct BattleSetup;

// A battle with a given defence. The waves come as the map's table says, and lost lives never end the battle.
class DefendedBattle {
public:
    static void Prepare(const Defence& defence, BattleSetup& setup);  // before the battle is loaded

    DefendedBattle(BattleRun& run, const Defence& defence);
    float Fight();  // returns the fraction of all enemies' health that the defence has stopped

private:
    void StudyRoad();
    void BuildTowers();
    void BuildTower(size_t slot, const Defence::Tower& plan);
    bool Pay(int price);
    void PlaceHeroes();
    std::vector<Vec2> FindItemTargets() const;
    void UsePowerItem();

    BattleRun& m_run;
    const Defence& m_defence;
    std::vector<Vec2> m_road;     // points at equal distances on the middle lanes, where units can fight
    std::vector<size_t> m_slots;  // those that reach most of the road first
    std::vector<Vec2> m_towers;
    std::vector<BaseHero*> m_heroes;
    int m_gold = 0;
};
