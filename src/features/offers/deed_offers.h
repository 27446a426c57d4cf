#pragma once
#include "mine_rush.h"

// Packs for a deed, or as a comfort, each open for an hour at most. Some can open once a day, the others once in a
// player's life. A new one stands in the constructor's list, and has a picture in content/screens/offers.xml.
class DeedOffers {
public:
    using Deed = TriggerBundleType;
    MineRush mine;
    static inline std::optional<Deed> newest;  // the player has not been shown this one

    DeedOffers();
    void DescribeSaved(SavedFields& saved);
    void Open(Deed deed);  // unless it has had its time
    void CountEnhancement(bool isSuccess);
    void Close(Deed deed) { Of(deed).end = 0; }
    void CorrectEnds();
    void BeginDay();

    int64_t SecondsLeft(Deed deed) const;                // 0 also while the server has not told the time
    int64_t SecondsLeft() const;                         // of the one that ends first
    Rows<FlashSaleConditionItemData> OpenPacks() const;  // that one first

private:
    struct Offer {
        Deed deed;
        int64_t end = 0;  // in seconds of GameClock; 0: closed
        int today = 0;    // how often it has opened
        bool isUsed = false;
        int failures = 0;  // in a row
        bool IsDaily() const { return deed == Deed::GetRune5Star || deed == Deed::EnhanceFailed5TimesInARow; }
        void DescribeSaved(SavedFields& saved);
    };
    Offer& Of(Deed deed) { return m_offers.at(size_t(deed) - 1); }
    std::vector<Offer> m_offers;
};
