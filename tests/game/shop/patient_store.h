#pragma once
#include "base/store.h"

#include <set>

// Answers when a test tells it to, and never forgets who has paid.
struct PatientStore : Store {
    std::vector<std::string> orders;
    std::set<std::string> paid;
    void Buy(const std::string& order, const std::string&, const std::string&) override { orders.push_back(order); }
    void TellPaid() override {
        for (const std::string& order : std::set(paid)) answered.RaiseGuarded(order, true);
    }
    void Finish(const std::string& order) override { paid.erase(order); }
    void Pay(const std::string& order) { paid.insert(order), answered.RaiseGuarded(order, true); }
};
