#pragma once
#include "base/game_clock.h"

#include <vector>

// Decides when to show one of the shop's offers after a battle. Remote values set the minimum number of battles, and
// the minimum time, between two offers.
class SaleAfterBattle {
public:
    enum Offer { INVEST = -1, HERO_CHOICE = 13, FOUR_TOWERS = 15 };  // values from 0 on are rows of the shop's packs

    void CountBattle();
    bool IsDue(int map) const;  // map: counted from 1
    void OnOfferClosed() { m_lastShown = GameClock::DeviceNow(); }
    static std::vector<int> AvailableOffers();

private:
    bool IsCooldownOver() const;
    int m_battles = 0;  // since the start of the game; may stop during the cooldown, see CountBattle
    DateTime m_lastShown = GameClock::DeviceNow();
};
