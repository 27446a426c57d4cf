#pragma once
#include "battle/battle_result.h"
#include "engine/engine.h"
#include "player/heroes/hero_item.h"

class BaseEnemy;

// Computes and grants the rewards of a battle: stars, gems and hero experience. They are saved before the result is
// shown, since the player may close the game there.
class BattleRewards : public Component {
public:
    // Lets features change the rewards before they are granted. Not raised in the cup.
    static inline Event<BattleResult&> BeforeGrant;
    static inline Event<const BattleResult&> Granted;  // the result can be shown now

    static int CountStars(int lives, int livesFor2Stars, int livesFor3Stars) {
        if (lives >= livesFor3Stars) return 3;
        return lives >= livesFor2Stars ? 2 : 1;
    }
    // Adds the rewards to the profile. Leaves out the gems of the cup, which CupScoreTracker grants.
    static void Grant(BattleResult& result);

protected:
    void OnCreate() override;

private:
    void StoreHeroesBefore();
    void HandleEnemyEscaped(BaseEnemy* enemy);
    void StartGranting(bool isVictory) { Start(GrantingRewards(isVictory)); }
    Routine GrantingRewards(bool isVictory);
    BattleResult MakeResult(bool isVictory) const;
    std::vector<HeroItem> m_heroesBefore;
    std::map<int, int> m_livesLostTo;  // by enemy id
    int m_escapedBoss = -1;
};
