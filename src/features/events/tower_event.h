#pragma once
#include "battle/rules/battle_rewards.h"
#include "event_packs.h"
#include "live_event.h"
#include "player/days/day_rollover.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/profile.h"
#include "tower_event_data.h"

// Registers an event of TowerEventData with the game.
//     static const TowerEvent<CandyNightData> candyNight;
template<class Data>
class TowerEvent : public Engine::Tracked {
public:
    TowerEvent() {
        BattleRewards::BeforeGrant.Add<&TowerEvent::AddBattleTokens>(this);
        Money::RegisterBalance(Data::CONFIG.token, [] { return float(Profile<Data>().balance); });
    }

private:
    void AddBattleTokens(BattleResult& battle) { Profile<Data>().AddBattleTokens(battle); }
    const LiveEvent m_event{{.type = Data::CONFIG.event,
                             .scene = Data::CONFIG.scene,
                             .data = []() -> LiveEventData& { return Profile<Data>(); },
                             .countUnclaimed = [] { return Profile<Data>().CountUnclaimed(); },
                             .enemyLook = Data::CONFIG.enemyLook}};
    const DayRollover m_newDay{10, [] { Profile<Data>().BeginDay(); }};
    const GrantHandler m_token{Data::CONFIG.token, [](const Grant& grant) {
                                   Data& data = Profile<Data>();
                                   data.balance += grant.item.quantity;
                                   grant.LogAndSave(data);
                               }};
    const PurchaseHandler m_packs{Data::CONFIG.paidPackType, EventPacks<Data>(Data::CONFIG.paidPackSource)};
};
