#pragma once
#include "battle/battle_result.h"
#include "engine/engine.h"
#include "player/heroes/hero_item.h"

class BaseEnemy;

// What a battle brings the player: stars, gems, and what his heroes have learnt. All of it is in his profile before he
// sees it, for he may end the game then.
class BattleRewards : public Component {
public:
    // Features that change what a battle pays do it here, before it is granted; not in the cup.
    static inline Event<BattleResult&> BeforeGrant;
    static inline Event<const BattleResult&> Granted;  // it can be shown

    static int CountStars(int lives, int forTwo, int forThree) {
        return lives >= forThree ? 3 : lives >= forTwo ? 2 : 1;
    }
    static void Grant(BattleResult& result);  // into the profile; CupScoreTracker gives the gems of the cup

protected:
    void OnCreate() override;

private:
    void StoreHeroesBefore();  // as they are before the battle
    void HandleEnemyEscaped(BaseEnemy* enemy);
    void StartGranting(bool isVictory) { Start(GrantingRewards(isVictory)); }
    Routine GrantingRewards(bool isVictory);
    BattleResult MakeResult(bool isVictory) const;
    std::vector<HeroItem> m_heroesBefore;
    std::map<int, int> m_livesLostTo;  // lights, by the enemy's id
    int m_escapedBoss = -1;
};
