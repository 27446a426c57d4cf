#pragma once
#include "design/goods/sale_bundle_item_data.h"

class RandomGiftData;

// Each ticket turns it once. Many turns bring something more.
class NewYearWheel {
public:
    int tickets = 0;
    void DescribeSaved(SavedFields& saved);

    static Rows<RandomGiftData> Fields();
    std::vector<double> Weights() const;  // of its fields
    int Spin();                           // where it stops
    int Spins() const { return m_spins; }

    static Rows<SaleBundleItemData> Milestones();
    bool IsTaken(const SaleBundleItemData& milestone) const;
    bool CanTake(const SaleBundleItemData& milestone) const;
    void Take(const SaleBundleItemData& milestone);
    // One leaves him the choice: he may make it before he has reached it, and change his mind.
    static bool HasChoice(const SaleBundleItemData& milestone);
    void Choose(const Gifts& chosen);
    Gifts GiftsOf(const SaleBundleItemData& milestone) const;

    int CountUnclaimed() const;  // milestones, and whether he can turn it
    void StoreUnclaimed();       // for him, when the event is over

private:
    std::vector<int> m_takenMilestones;  // taken
    std::vector<BaseItem> m_chosen;
    int m_spins = 0;
};
