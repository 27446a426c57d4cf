#pragma once
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/shop/payments.h"

#include <optional>

// Chooses the message with which an offer's screen closes when the offer ends: sold out, or expired. If the offer was
// already closed when the screen opened, the screen stays, unless closesIfNeverOpen.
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
    mutable std::optional<int> m_paymentCount;  // number of payments when the offer was last open
};
