#pragma once
#include "mine_rush.h"

// Packs for a deed, or as a comfort, each open for an hour at most. Some can open once a day, the others once in a
// player's life. A new one stands in the constructor's list, and has a picture in content/screens/offers.xml.
class ConditionalOffers {
public:
    using OfferCondition = TriggerBundleType;
    MineRush mineRush;
    static inline std::optional<OfferCondition> newestCondition;  // the player has not been shown this one

    ConditionalOffers();
    void DescribeSaved(SavedFields& saved);
    void Open(OfferCondition condition);  // unless it has had its time
    void CountEnhancement(bool isSuccess);
    void Close(OfferCondition condition) { OfferOf(condition).end = 0; }
    void CorrectEndTimes();
    void BeginDay();

    int64_t SecondsLeft(OfferCondition condition) const;  // 0 also while the server has not told the time
    int64_t SecondsLeft() const;                          // of the one that ends first
    Rows<FlashSaleConditionItemData> OpenPacks() const;   // that one first

private:
    struct Offer {
        OfferCondition condition;
        int64_t end = 0;      // in seconds of GameClock; 0: closed
        int openedToday = 0;  // how often it has opened
        bool isUsed = false;
        int failures = 0;  // in a row
        bool IsDaily() const {
            return condition == OfferCondition::GetRune5Star || condition == OfferCondition::EnhanceFailed5TimesInARow;
        }
        void DescribeSaved(SavedFields& saved);
    };
    Offer& OfferOf(OfferCondition condition) { return m_offers.at(size_t(condition) - 1); }
    std::vector<Offer> m_offers;
};
