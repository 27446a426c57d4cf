#pragma once
#include "base/saved_fields.h"
#include "design/goods/sale_bundle_item_data.h"

// For half an hour the crystal mine can be made several levels deeper at once, for money: when the player first has it,
// and again when his own digging has reached one of the levels that are sold.
class MineRush {
public:
    bool wasShown = false;  // the present one, by itself

    void DescribeSaved(SavedFields& saved);
    void OpenFirst();  // once in a player's life
    void OpenAt(int level);
    void Close() { m_end = 0, m_pack = 0, wasShown = false; }
    void CorrectEndTime();  // it may have begun under a wrong date
    bool IsOpen() const { return SecondsLeft() > 0; }
    int64_t SecondsLeft() const;  // 0 also while the server has not told the time
    std::shared_ptr<const SaleBundleCrystalMineRushItemData> Pack() const;

private:
    void Open(int level);  // the first pack that leads deeper
    int64_t m_end = 0;     // 0: nothing is offered
    int m_pack = 0;
    bool m_hasOpened = false;
};
