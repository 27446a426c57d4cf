#pragma once
#include "../played_screens.h"
#include "base/store.h"
#include "base/time_manager.h"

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
        TimeManager::Instance().Setup(TimeManager::Instance().Now(), true);
        Store::current = std::make_unique<PayingStore>();
    }
    ~PayingPlayer() override { Store::current.reset(); }
};
