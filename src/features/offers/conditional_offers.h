#pragma once
#include "mine_rush.h"

// Packs that open when the player reaches a goal, or fails repeatedly, for an hour at most. Some can open once a day,
// the others once for each save. A new condition needs a line in `kinds` and a picture in content/screens/offers.xml.
class ConditionalOffers {
public:
    MineRush mineRush;
    OfferCondition unseenCondition{};  // of the latest offer, until the player sees it; 0: none

    ConditionalOffers();
    void DescribeSaved(SavedFields& saved);
    void Open(OfferCondition condition);  // does nothing if the offer is used up
    void CountEnhancement(bool isSuccess);
    void Close(OfferCondition condition) { m_offers.at(condition).end = 0; }
    void CorrectEndTimes();
    void BeginDay();

    int64_t SecondsLeft(OfferCondition condition) const;  // 0 also without the server's time
    int64_t SecondsLeft() const;                          // of the offer that ends first
    Rows<ConditionalOfferData> OpenPacks() const;         // sorted by the time left

private:
    struct Kind {
        OfferCondition condition;
        int64_t duration;  // seconds
        bool isDaily, countsFailures = false;
    };
    static const Kind kinds[];
    struct Offer : Kind {
        int64_t end = 0;  // in seconds of GameClock; 0: closed
        int openedToday = 0;
        bool isUsed = false;
        int failures = 0;  // successive failed enhancements
        void DescribeSaved(SavedFields& saved);
    };
    std::map<OfferCondition, Offer> m_offers;
};
