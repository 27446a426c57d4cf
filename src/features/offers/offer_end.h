#pragma once
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/shop/payments.h"

#include <optional>

// For the screen of an offer that can run out while the player looks at it: what it says then, and why it goes. Without
// having been open it is only shown, if there is anything to see.
class OfferEnd {
public:
    explicit OfferEnd(bool isEmptyClosed = false) : m_isEmptyClosed(isEmptyClosed) {}
    std::string Word(bool isOpen) const {
        const int payments = Profile<Payments>().Count();
        if (isOpen) m_payments = payments;
        if (isOpen || (!m_payments && !m_isEmptyClosed)) return "";
        const bool hasBoughtLast = m_payments && payments > *m_payments;
        return Phrases::GetText(hasBoughtLast ? "reward/greatwar_soldout" : "popup/unavailable_pack");
    }

private:
    bool m_isEmptyClosed;
    mutable std::optional<int> m_payments;  // when it was last seen open
};
