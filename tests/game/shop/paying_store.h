#pragma once
#include "../played_screens.h"
#include "base/game_clock.h"
#include "base/store.h"

// Everybody pays at once.
struct PayingStore : Store {
    void Buy(const std::string& order, const std::string&, const std::string&) override {
        answered.RaiseGuarded(order, true);
    }
    void TellPaid() override {}
    void Finish(const std::string&) override {}
};

// A player in a country that has a store and knows the time.
class PayingPlayer : public PlayedScreens {
protected:
    PayingPlayer() {
        GameClock::Instance().Setup(GameClock::Instance().Now(), true);
        Store::current = std::make_unique<PayingStore>();
    }
    ~PayingPlayer() override { Store::current.reset(); }
};
