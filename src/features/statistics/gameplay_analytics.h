#pragma once
#include "base/types/ads_type.h"
#include "engine/engine.h"

struct BattleResult;
class ShopItemData;

// Reports how far players come: battles begun, lost and begun anew, first victories on certain maps, videos,
// purchases. Builds for testers report little of it.
class GameplayAnalytics : public Component {
public:
    static void ReportPlayer();  // who plays, and what he has

protected:
    void OnStart() override;

private:
    void OnStartGame();
    void OnFinishGame(bool isVictory);
    void OnReplaying(const BattleResult* battle);
    void OnWatched(AdsPlacementType placement);
    void OnPaid(const ShopItemData& pack);
    void OnNewVipChange();
};
