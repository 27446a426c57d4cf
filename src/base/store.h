#pragma once
#include "engine/event.h"

#include <memory>
#include <string>

// Where things are sold for money. An order is answered by `answered`, perhaps only after a restart, perhaps twice; the
// store tells of a paid one again and again until the game says that the goods have arrived.
class Store {
public:
    static inline std::unique_ptr<Store> current;  // none: nothing is sold for money, and nothing that is, is shown
    static inline Engine::Event<const std::string&, bool> answered;  // order, paid?

    virtual ~Store() = default;
    virtual void Buy(const std::string& order, const std::string& productId, const std::string& price) = 0;
    virtual void TellPaid() = 0;  // of orders that were paid and have not arrived
    // Whether there may be such orders at any time, so that the player can ask for them. Else only a start finds some.
    virtual bool CanRestore() const { return false; }
    virtual void Finish(const std::string& order) = 0;
};
