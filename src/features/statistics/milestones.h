#pragma once
#include "base/types/ads_type.h"
#include "engine/engine.h"

struct BattleResult;
class ShopItemData;

// Reports the steps that tell how far players come: first starts and victories of certain maps, videos, purchases.
// Builds for testers report none.
class Milestones : public Component {
public:
    static void TellPlayer();  // who plays, and what he has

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
