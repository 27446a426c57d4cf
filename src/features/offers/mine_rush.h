#pragma once
#include "base/saved_fields.h"
#include "design/goods/sale_bundle_item_data.h"

// Offers several levels of the crystal mine at once for money, for half an hour. The offer opens when the player gets
// the mine, and again when a normal upgrade reaches the level of one of the packs.
class MineRush {
public:
    bool wasShown = false;  // whether the current offer has opened by itself

    void DescribeSaved(SavedFields& saved);
    void OpenFirst();        // once for each save
    void OpenAt(int level);  // after an upgrade to this level; does nothing unless a pack has the same level
    void Close();
    void CorrectEndTime();  // in case the offer began under a wrong date
    bool IsOpen() const { return SecondsLeft() > 0; }
    int64_t SecondsLeft() const;  // 0 also without the server's time
    std::shared_ptr<const SaleBundleCrystalMineRushItemData> Pack() const;

private:
    void Open(int level);  // offers the first pack above this level
    int64_t m_end = 0;     // 0: nothing is offered
    int m_pack = 0;
    bool m_hasOpened = false;
};
