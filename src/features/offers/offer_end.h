#pragma once
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/shop/payments.h"

#include <optional>

// For the screen of an offer that can run out while the player looks at it: what it says then, and why it goes. Without
// having been open it is only shown.
class OfferEnd {
public:
    std::string Word(bool isOpen) const {
        const int payments = Profile<Payments>().Count();
        if (isOpen) m_payments = payments;
        if (isOpen || !m_payments) return "";
        const bool hasBoughtLast = payments > *m_payments;
        return Phrases::GetText(hasBoughtLast ? "reward/greatwar_soldout" : "popup/unavailable_pack");
    }

private:
    mutable std::optional<int> m_payments;  // when it was last seen open
};
