#pragma once
#include "base/payment_service.h"

#include <set>

// A store that answers when a test tells it to, and keeps paid orders until the game has finished them.
struct ManualStore : PaymentService {
    std::vector<std::string> orders;
    std::set<std::string> paidOrders;
    void Buy(const std::string& order, const std::string&, const std::string&) override { orders.push_back(order); }
    void ReportPaidOrders() override {
        for (const std::string& order : std::set(paidOrders)) orderAnswered.RaiseGuarded(order, true);
    }
    void FinishOrder(const std::string& order) override { paidOrders.erase(order); }
    void ConfirmPayment(const std::string& order) { paidOrders.insert(order), orderAnswered.RaiseGuarded(order, true); }
};
