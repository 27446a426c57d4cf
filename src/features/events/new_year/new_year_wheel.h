#pragma once
#include "design/goods/sale_bundle_item_data.h"

class RandomGiftData;

// A prize wheel. Each turn costs a ticket, and milestones bring gifts for many turns.
class NewYearWheel {
public:
    int tickets = 0;
    void DescribeSaved(SavedFields& saved);

    static Rows<RandomGiftData> Segments();
    std::vector<double> Weights() const;  // of its segments
    int Spin();                           // returns the index of the segment
    int Spins() const { return m_spins; }

    static Rows<SaleBundleItemData> Milestones();
    bool IsTaken(const SaleBundleItemData& milestone) const;
    bool CanTake(const SaleBundleItemData& milestone) const;
    void Take(const SaleBundleItemData& milestone);  // marks its gifts as taken; the caller gives them
    // One milestone lets the player choose the gift. They may choose before they reach it, and change the choice.
    static bool HasChoice(const SaleBundleItemData& milestone);
    void Choose(const Gifts& chosen);
    Gifts GiftsOf(const SaleBundleItemData& milestone) const;

    int CountUnclaimed() const;  // milestones, and one more if there are tickets
    void StoreUnclaimed();       // at the end: uses up the tickets and moves all gifts to UnclaimedGifts

private:
    std::vector<int> m_takenMilestones;
    std::vector<BaseItem> m_chosen;
    int m_spins = 0;
};
