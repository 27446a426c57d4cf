#pragma once
#include "design/texts/phrases.h"

// For the screen of an offer that can run out while the player looks at it: what it says then, and why it goes. Without
// having been open it is only shown.
class OfferEnd {
public:
    std::string Word(bool isOpen) const {
        m_wasOpen |= isOpen;
        if (!m_wasOpen || isOpen) return "";
        return Phrases::GetText(hasBought ? "reward/greatwar_soldout" : "popup/unavailable_pack");
    }
    bool hasBought = false;  // the last pack, as likely as not

private:
    mutable bool m_wasOpen = false;
};
