#pragma once
#include "base/saved_fields.h"
#include "design/goods/offer_data.h"

// The packs that are offered for an hour when the player has won certain maps for the first time: one for a video, the
// others for money, each once. Every map offers them once and never again.
class OneTimeOffers {
public:
    static inline bool hasUnseen = false;  // one has opened that the player has not been shown

    void DescribeSaved(SavedFields& saved) { saved("00", m_offers); }
    void Open(int map);  // counted from 1
    std::vector<int> OpenMaps() const;
    int64_t SecondsLeft(int map) const;
    int64_t SecondsLeft() const;  // of the one that ends first; 0: none is open
    bool CanTake(const SaleOneTimeOfferItemData& pack) const;
    void Take(const SaleOneTimeOfferItemData& pack);
    void CloseEnded();  // also those of which nothing is left

    static Rows<SaleOneTimeOfferItemData> PacksOf(int map);  // without those that nobody sells

private:
    struct Offer {
        bool isClosed = false, isFreeTaken = false;
        int64_t end = 0;  // in seconds of GameClock
        std::vector<int> bought;
        void DescribeSaved(SavedFields& saved) {
            saved("00", isClosed), saved("01", end), saved("02", isFreeTaken), saved("03", bought);
        }
    };
    std::map<int, Offer> m_offers;  // by map; they stay when they are closed
};
