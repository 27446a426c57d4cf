#pragma once
#include "base/types/ads_type.h"
#include "engine/engine.h"

struct BattleResult;
class ShopItemData;

// Reports how far players get: battles started, lost and restarted, first victories on certain maps, videos and
// purchases. Test builds report only a part of it.
class GameplayAnalytics : public Component {
public:
    static void ReportPlayer();  // the player's id, progress and purchases

protected:
    void OnStart() override;

private:
    void OnStartGame();
    void OnFinishGame(bool isVictory);
    void OnReplaying(const BattleResult* battle);
    void OnWatched(AdsPlacementType placement);
    void OnPaid(const ShopItemData& pack);
    void OnVipChanged();
};
