#pragma once
#include "base/store.h"

// Everybody pays at once.
struct PayingStore : Store {
    void Buy(const std::string& order, const std::string&, const std::string&) override {
        answered.RaiseGuarded(order, true);
    }
    void TellPaid() override {}
    void Finish(const std::string&) override {}
};
