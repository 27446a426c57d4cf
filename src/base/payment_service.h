#pragma once
#include "engine/event.h"

#include <memory>
#include <string>

// The store that sells items for money. orderAnswered reports the result of an order, possibly after a restart of the
// game and possibly twice. The store repeats the result of a paid order until the game calls FinishOrder.
class PaymentService {
public:
    static inline std::unique_ptr<PaymentService> current;  // null hides everything that is sold for money
    static inline Engine::Event<const std::string&, bool> orderAnswered;  // order id, and whether it is paid

    virtual ~PaymentService() = default;
    virtual void Buy(const std::string& order, const std::string& productId, const std::string& price) = 0;
    virtual void ReportPaidOrders() = 0;  // raises orderAnswered for all paid orders that are not finished
    // Whether unfinished orders can appear at any time, so that the player needs a button to restore them. Otherwise
    // checking them at the start is enough.
    virtual bool CanRestore() const { return false; }
    virtual void FinishOrder(const std::string& order) = 0;
};
