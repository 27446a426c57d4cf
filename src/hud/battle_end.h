#pragma once
#include "base/types/game_mode.h"
#include "player/heroes/hero_item.h"
#include "reward_game_play_data.h"

class BaseEnemy;

// What the end of a battle brings: stars, gems and experience for the player's profile, then the popup that shows them.
class BattleEnd : public Component {
public:
    // Features that change what a battle pays do it here, before it is granted.
    static inline Event<RewardGamePlayData&> Rewarding;
    static inline Event<const RewardGamePlayData&> CampaignFinished;  // a battle of it, won or lost
    // Modes that end in another way than with the usual sheet.
    static inline std::map<GameMode, void (*)()> otherResults;
    static inline bool showRateGameScene = false;  // the result asks for a rating, and clears this

    void Begin(bool isVictory) { Start(IEEndGame(isVictory)); }

    static int CountStars(int lives, int forTwo, int forThree) {
        return lives >= forThree ? 3 : lives >= forTwo ? 2 : 1;
    }
    static void Grant(RewardGamePlayData& data);  // into the profile

protected:
    void OnCreate() override;

private:
    void HandleEnemyPassGate(BaseEnemy* enemy);
    void SetHeroPrevious();  // remembers the heroes as they are before the battle
    Routine IEEndGame(bool isVictory);
    RewardGamePlayData MakeData(bool isVictory) const;
    std::vector<HeroItem> GetHeroMaxLevelUpInGame() const;
    void ShowResult(const RewardGamePlayData& data) const;
    std::vector<HeroItem> m_heroesPrevious;
    std::map<int, int> m_lostTo;  // lights, by the enemy's id
};
