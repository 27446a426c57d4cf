#include "base/payment_service.h"

// Asks the store for paid orders that were never delivered. They then arrive like any other purchase.
class RestoreButton : public Component {
public:
    OPERATIONS(Component, Restore)
    void Restore() { PaymentService::current->ReportPaidOrders(); }

protected:
    void OnEnable() override { GetNode().SetActive(PaymentService::current && PaymentService::current->CanRestore()); }
};
REGISTER_COMPONENT(RestoreButton)
