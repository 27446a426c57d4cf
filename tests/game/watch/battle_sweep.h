#pragma once
#include "../battle/battle_run.h"
#include "../random_seeds.h"
#include "battle/enemies/base_enemy.h"
#include "battle_watcher.h"

#include <random>

class BaseHero;

// Places units of a test's choice all over a map, one after the other, while the watcher looks on:
//
//     TEST(RandomSweeps, HeroesFight) {
//         RunRandomSeeds(2, [](unsigned seed) {
//             BattleSweep sweep(seed);
//             sweep.Try(40, [&] { ... sweep.Run(9); });
//         });
//     }
//
// The seed chooses the frame rate and the map: its remainder by 40 is the map's id. Each try has random numbers of its
// own, so that STEP=N repeats the one that the report names. No waves come, and the player always keeps lives.
class BattleSweep {
public:
    // With a `screen` size, the battle has a display, whose hero buttons belong to the heroes of the setup. Then it is
    // also drawn, since only drawn units make room for each other, and to save time it has only ten frames a second.
    explicit BattleSweep(unsigned seed, const std::function<void(BattleSetup&)>& prepare = {}, Vec2 screen = {});
    ~BattleSweep();

    void Try(int count, const std::function<void()>& attempt);
    void Run(float seconds);  // of game time, which stops during cutscenes
    // Explains the present try in the report.
    void Describe(const std::string& text) { m_watcher.situation = m_step + " " + text; }
    const std::string& Situation() const { return m_watcher.situation; }  // for a test's own checks
    void Report(const BaseUnit& unit, const std::string& breach) { m_watcher.Report(unit, breach); }

    int Roll(int below) { return int(m_random() % unsigned(below)); }
    template<class T>
    T PickOne(const std::vector<T>& all) {
        return all[size_t(Roll(int(all.size())))];
    }
    MapController& Map() { return *Battle::Current().map; }

    struct RoadPlace {
        int gate = 0;
        LaneRef lane;
        float distance = 0;  // from the lane's start
        Vec3 Position() const { return lane->PositionAt(distance / lane->length); }
    };
    RoadPlace PickLanePlace();  // anywhere, also in tunnels and outside the picture
    RoadPlace PickRoadPlace();  // where the player could send a unit
    std::vector<RoadPlace> RoadsInto(const Vec3& centre, float radius);  // where lanes enter the circle
    // The place's neighbour on the same or another lane of its road, so many units before or behind it.
    RoadPlace Beside(const RoadPlace& place, float ahead);

    BaseHero& SpawnHero(int id, const Vec3& place);
    BaseEnemy& SpawnEnemy(int id, const RoadPlace& place);
    template<class T>
    static std::vector<T*> Living() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive() || one->isDead; });
        return all;
    }
    static void Curse(BaseUnit& unit, float seconds);  // as Queen Willowmere does
    static void RemoveEnemies();                       // without any reward
    void Clear();                                      // removes all units, towers and missiles

    static inline const std::vector<int> kHeroes{0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13};
    static inline const std::vector<int> kWalkers{0, 1, 2, 3, 4, 5, 6, 7, 10, 11, 17, 20, 24, 26, 27, 31};

private:
    LocalStorage m_settings;
    BattleRun m_run;
    std::mt19937 m_random;
    unsigned m_seed;
    std::string m_step;
    BattleWatcher& m_watcher;
};
