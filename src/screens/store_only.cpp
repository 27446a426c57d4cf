#include "base/payment_service.h"

// Hides its object where nothing is sold for money.
class StoreOnly : public Component {
protected:
    void OnEnable() override {
        if (!PaymentService::current) GetNode().SetActive(false);
    }
};
REGISTER_COMPONENT(StoreOnly)
