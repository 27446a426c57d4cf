#include "base/payment_service.h"

// Asks the store for what was paid and has not arrived; it comes the way of all purchases.
class RestoreButton : public Component {
public:
    OPERATIONS(Component, Restore)
    void Restore() { PaymentService::current->ReportPaidOrders(); }

protected:
    void OnEnable() override { GetNode().SetActive(PaymentService::current && PaymentService::current->CanRestore()); }
};
REGISTER_COMPONENT(RestoreButton)
