#pragma once
#include "engine/event.h"

#include <memory>
#include <string>

// Where things are sold for money. An order is answered by `answered`, perhaps only after a restart, perhaps twice; the
// store tells of a paid one again and again until the game says that the goods have arrived.
class PaymentService {
public:
    static inline std::unique_ptr<PaymentService>
        current;  // none: nothing is sold for money, and nothing that is, is shown
    static inline Engine::Event<const std::string&, bool> orderAnswered;  // order, paid?

    virtual ~PaymentService() = default;
    virtual void Buy(const std::string& order, const std::string& productId, const std::string& price) = 0;
    virtual void ReportPaidOrders() = 0;  // of orders that were paid and have not arrived
    // Whether there may be such orders at any time, so that the player can ask for them. Else only a start finds some.
    virtual bool CanRestore() const { return false; }
    virtual void FinishOrder(const std::string& order) = 0;
};
