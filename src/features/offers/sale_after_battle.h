#pragma once
#include "base/game_clock.h"

#include <vector>

// Now and then one of the shop's offers stands between a battle and the way home. They keep their distance: so many
// battles and so much time lie between two of them.
class SaleAfterBattle {
public:
    enum Offer { INVEST = -1, HERO_CHOICE = 13, FOUR_TOWERS = 15 };  // from 0 on: rows of the shop's packs

    void CountBattle();
    bool IsDue(int map) const;  // counted from 1
    void OnOfferClosed() { m_lastShown = GameClock::DeviceNow(); }
    static std::vector<int> AvailableOffers();

private:
    bool IsCooldownOver() const;
    int m_battles = 0;  // in this run
    DateTime m_lastShown = GameClock::DeviceNow();
};
