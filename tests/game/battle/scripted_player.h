#pragma once
#include "battle_run.h"

#include <random>

class BaseTower;

// How well somebody plays.
enum class PlayStyle {
    CARELESS,  // builds late and anywhere, improves nothing, leaves his hero where he stands
    ORDINARY,  // builds and improves as he likes, casts when it is crowded
    CAREFUL,   // the best purchase for the money, heroes where they are needed, waves called when it is safe
    BEGINNER,  // builds three towers somewhere, as soon as he can, and watches
    RANDOM,    // spends all his gold on any tower anywhere, without skills, items or orders to his heroes
    NEWCOMER   // one tower of each kind in turn, as the first lesson taught him, and Bram's skill
};

// What somebody owns who has won so many maps: heroes, their levels and skills, the steps that his stars have bought.
struct TypicalProgress {
    static std::vector<int> Heroes(int mapsWon);
    // starsSpent: of each map; 0: he has improved nothing yet, his heroes neither
    static void Grant(int mapsWon, const std::vector<int>& heroes, int starsSpent = 3);
};

struct BattleReport {
    int stars = 0, lives = 0, goldSpent = 0, purchases = 0, waves = 0;
    int points = 0;    // in the cup
    int goldLeft = 0;  // gold that he did not spend
    float minutes = 0;
    float idleShare = 0;           // part of the time with 500 gold or more and nothing bought for half a minute
    float longestCalm = 0;         // seconds, the longest time without an enemy
    float longestSingleEnemy = 0;  // seconds, the longest time with a single one
    float firstBranchMinutes = 0;  // minutes until a tower has its last form; 0: none had
};

// Plays a battle by the display's own buttons, and only sees what a player sees.
class ScriptedPlayer {
public:
    ScriptedPlayer(BattleRun& run, PlayStyle style, uint64_t seed);
    BattleReport Play(float longest = 1800);  // seconds
    bool printsActions = false;               // tells what he buys
    bool usesItems;                           // power items; only the careful one does, unless told to
    std::string towerLines = "0123";          // of towers: which he builds

private:
    struct Purchase {
        int slot = -1, button = 0;
        const BaseTower* tower = nullptr;  // its template; none for a skill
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
    std::vector<float> m_towerDamage;                 // what the towers can do to them, in the same order
    std::map<int, int> m_enemyCounts;                 // how many of each enemy the map has
    std::map<std::pair<const BaseTower*, int>, float> m_damageCache;  // of templates, against each kind
    float m_slotCost = 0, m_goldSpent = 0, m_soldierGold = 0;         // gold
    float m_time = 0, m_nextPurchase = 0, m_lastPurchase = 0, m_nextOrder = 0;
    int m_lives = 0;
    BattleReport m_report;
};
