#pragma once
#include "../played_screens.h"
#include "base/game_clock.h"
#include "base/payment_service.h"

// A store that confirms each payment at once.
struct InstantStore : PaymentService {
    void Buy(const std::string& order, const std::string&, const std::string&) override {
        orderAnswered.RaiseGuarded(order, true);
    }
    void ReportPaidOrders() override {}
    void FinishOrder(const std::string&) override {}
};

// A player who has a store and the server's time.
class PayingPlayer : public PlayedScreens {
protected:
    PayingPlayer() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        PaymentService::current = std::make_unique<InstantStore>();
    }
    ~PayingPlayer() override { PaymentService::current.reset(); }
};
