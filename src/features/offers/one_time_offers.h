#pragma once
#include "base/saved_fields.h"
#include "design/goods/offer_data.h"

// Packs that open for an hour after the first victory on certain maps: one for a video, the others for money. Each pack
// can be taken once, and each map opens its packs only once.
class OneTimeOffers {
public:
    bool hasUnseen = false;  // an offer has opened that the player has not seen

    void DescribeSaved(SavedFields& saved) { saved("00", m_offers), saved("01", hasUnseen); }
    void Open(int map);  // counted from 1
    std::vector<int> OpenMaps() const;
    int64_t SecondsLeft(int map) const;
    int64_t SecondsLeft() const;  // of the offer that ends first; 0: none is open
    bool CanTake(const SaleOneTimeOfferItemData& pack) const;
    void MarkTaken(const SaleOneTimeOfferItemData& pack);
    void CloseEnded();  // also offers whose packs are all taken

    static Rows<SaleOneTimeOfferItemData> PacksOf(int map);  // without packs for money if there is no store

private:
    struct Offer {
        bool isClosed = false, isFreeTaken = false;
        int64_t end = 0;  // in seconds of GameClock
        std::vector<int> bought;
        void DescribeSaved(SavedFields& saved) {
            saved("00", isClosed), saved("01", end), saved("02", isFreeTaken), saved("03", bought);
        }
    };
    std::map<int, Offer> m_offers;  // by map; closed offers stay, so that a map opens its packs only once
};
