#pragma once
#include "base/singleton.h"
#include "design/goods/gifts.h"

class TrialHeroData;
struct BattleResult;

// A battle a day with a hero whom the player need not own. The first victory of the day brings its gifts, twice after
// a video; the map shows them.
class TrialHeroes : public Singleton<TrialHeroes> {
public:
    TrialHeroes();
    static std::shared_ptr<const TrialHeroData> Today();
    static Gifts GiftsOf(const TrialHeroData& trial);
    static bool CanReceive();
    static void StartBattle();

    bool ShowPendingRewards();  // false: nothing was

private:
    void HandleReward(BattleResult& battle);
    Gifts m_pendingRewards;  // not shown yet
};
