#pragma once
#include "base/singleton.h"
#include "design/goods/gifts.h"

class TrialHeroData;
struct BattleResult;

// A daily battle with a given hero, whom the player need not own. The first victory of the day brings gifts, doubled
// after a video. The world map then shows the gifts.
class TrialHeroes : public Singleton<TrialHeroes> {
public:
    TrialHeroes();
    static std::shared_ptr<const TrialHeroData> Today();
    static Gifts GiftsOf(const TrialHeroData& trial);
    static bool CanClaim();
    static void StartBattle();

    bool ShowPendingRewards();  // false: there are none

private:
    void HandleReward(BattleResult& battle);
    Gifts m_pendingRewards;  // already granted, but not shown yet
};
