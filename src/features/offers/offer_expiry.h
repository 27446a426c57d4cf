#pragma once
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/shop/payments.h"

#include <optional>

// For the screen of an offer that can run out while the player looks at it: what it says then, and why it goes. Without
// having been open it is only shown, if there is anything to see.
class OfferExpiry {
public:
    explicit OfferExpiry(bool closesIfNeverOpen = false) : m_closesIfNeverOpen(closesIfNeverOpen) {}
    std::string ExpiredMessage(bool isOpen) const {
        const int payments = Profile<Payments>().Count();
        if (isOpen) m_paymentCount = payments;
        if (isOpen || (!m_paymentCount && !m_closesIfNeverOpen)) return "";
        const bool hasBoughtLast = m_paymentCount && payments > *m_paymentCount;
        return Phrases::GetText(hasBoughtLast ? "reward/greatwar_soldout" : "popup/unavailable_pack");
    }

private:
    bool m_closesIfNeverOpen;
    mutable std::optional<int> m_paymentCount;  // when it was last seen open
};
