#pragma once
#include "battle_run.h"

#include <random>

class BaseTower;

// How a simulated player plays.
enum class PlayStyle {
    CARELESS,  // builds late and anywhere, upgrades nothing, gives heroes no orders
    ORDINARY,  // builds and upgrades at random, casts at groups of enemies
    CAREFUL,   // buys the best for the price, sends heroes where they are needed, calls waves when it is safe
    BEGINNER,  // builds three towers anywhere, as soon as possible, and then only watches
    RANDOM,    // spends all gold on any tower anywhere, without skills, items or orders to heroes
    NEWCOMER   // builds one tower of each kind in turn, as the first lesson teaches, and casts Bram's skill
};

// What a typical player owns after so many victories: heroes with levels and skills, and upgrades bought with stars.
struct TypicalProgress {
    static std::vector<int> Heroes(int mapsWon);
    // starsSpent: for each map; 0 if the player has upgraded neither towers nor heroes
    static void Grant(int mapsWon, const std::vector<int>& heroes, int starsSpent = 3);
};

struct BattleReport {
    int stars = 0, lives = 0, goldSpent = 0, purchases = 0, waves = 0;
    int points = 0;  // as the cup counts them
    int goldLeft = 0;
    float minutes = 0;
    float idleShare = 0;           // share of the time with over 500 gold and no purchase for half a minute
    float longestCalm = 0;         // seconds without an enemy
    float longestSingleEnemy = 0;  // seconds with only one enemy
    float firstBranchMinutes = 0;  // until the first tower has its last form; 0 if none gets it
};

// Plays a battle with the buttons of the display, and uses only what a player can know.
class ScriptedPlayer {
public:
    ScriptedPlayer(BattleRun& run, PlayStyle style, uint64_t seed);
    BattleReport Play(float longest = 1800);  // longest: seconds
    bool printsActions = false;               // prints every purchase
    bool usesItems;                           // power items; by default only for PlayStyle::CAREFUL
    std::string towerLines = "0123";          // ids of the tower lines that are built

private:
    struct Purchase {
        int slot = -1, button = 0;
        const BaseTower* tower = nullptr;  // the template; null for a skill
        int price = 0;
    };
    void StudyMap();
    void TakeTurn(float time);
    bool PressTowerButton(int slot, int button);
    bool Buy(const Purchase& purchase);
    void Tap(Vec2 place);

    // purchases
    std::vector<Purchase> PossiblePurchases() const;
    Purchase BestPurchase();
    Purchase RandomPurchase();
    Purchase NextKindInTurn();
    float DamagePerSecond(const BaseTower& tower, int kind);
    std::vector<float> DamageByPath(const BaseTower& tower, Vec2 place);
    float DefenceGain(const std::vector<float>& after, const std::vector<float>& before) const;
    Vec2 BestPosition(int gate, Vec2 about = {}, float within = 0);

    // heroes, items, waves
    void SendHeroes();
    void CastSkills();
    void UseItems();
    void CallWave();

    int Roll(int from, int to) { return std::uniform_int_distribution(from, to - 1)(m_random); }
    const BaseTower* FindTower(int slot) const;

    BattleRun& m_run;
    const PlayStyle m_style;
    std::mt19937_64 m_random;
    std::vector<std::vector<Vec2>> m_paths;           // by gate, a point every quarter of a unit
    std::map<int, std::vector<float>> m_enemyHealth;  // health of each kind of enemy by gate
    std::vector<float> m_towerDamage;                 // damage that all towers can do, by kind of enemy and path
    std::map<int, int> m_enemyCounts;                 // how many of each enemy the map has
    std::map<std::pair<const BaseTower*, int>, float> m_damageCache;  // by template and kind of enemy
    float m_slotCost = 0, m_goldSpent = 0, m_soldierGold = 0;         // in gold
    float m_time = 0, m_nextPurchase = 0, m_lastPurchase = 0, m_nextOrder = 0;
    int m_lives = 0;
    BattleReport m_report;
};
