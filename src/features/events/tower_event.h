#pragma once
#include "battle/conduct/spoils.h"
#include "event_packs.h"
#include "live_event.h"
#include "player/days/day_rollover.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/profile.h"
#include "tower_event_data.h"

// Joins an event of this shape to the game.
//     static const TowerEvent<CandyNightData> candyNight;
template<class Data>
class TowerEvent : public Engine::Tracked {
public:
    TowerEvent() {
        Spoils::Rewarding.Add<&TowerEvent::Bring>(this);
        Money::RegisterBalance(Data::KIND.token, [] { return float(Profile<Data>().balance); });
    }

private:
    void Bring(BattleResult& battle) { Profile<Data>().Bring(battle); }
    const LiveEvent m_event{{.type = Data::KIND.event,
                             .scene = Data::KIND.scene,
                             .data = []() -> LiveEventData& { return Profile<Data>(); },
                             .count = [] { return Profile<Data>().CountWaiting(); },
                             .look = Data::KIND.look}};
    const DayRollover m_newDay{10, [] { Profile<Data>().BeginDay(); }};
    const GrantTable m_token{Data::KIND.token, [](const Grant& grant) {
                                 Data& data = Profile<Data>();
                                 data.balance += grant.item.quantity;
                                 grant.Log(), grant.Save(data);
                             }};
    const PurchaseTable m_packs{Data::KIND.sold, EventPacks<Data>(Data::KIND.soldSource)};
};
