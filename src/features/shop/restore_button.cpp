#include "base/store.h"

// Asks the store for what was paid and has not arrived; it comes the way of all purchases.
class RestoreButton : public Component {
public:
    OPERATIONS(Component, Restore)
    void Restore() { Store::current->TellPaid(); }

protected:
    void OnEnable() override { GetNode().SetActive(Store::current && Store::current->CanRestore()); }
};
REGISTER_COMPONENT(RestoreButton)
