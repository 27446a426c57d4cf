#pragma once
#include "base/consumed_time.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/shop_item_data.h"
#include "features/events/live_event_data.h"

// A club with seven days of gifts. All players get a small free gift each day. Members also get the gifts of all days
// so far, including days before they joined.
class ClubData : public LiveEventData {
public:
    static constexpr int REQUIRED_MAP = 5;  // from 1; unlocks the clubs together with the daily gift
    void DescribeSaved(SavedFields& saved) override;

    const Rows<GiftListData>& Gifts() const { return m_tables.gifts->All(); }
    std::shared_ptr<const ShopItemData> Membership() const { return (*m_tables.membership)[0]; }
    std::shared_ptr<const DailyGiftData> FreeGift() const { return (*m_tables.freeGift)[0]; }

    bool IsMember() const { return m_isMember; }
    void Join();
    bool IsTaken(int day) const;  // from 0
    bool IsReady(int day) const;  // the day has begun, and its gift is not taken
    void Take(int day);           // marks the gift as taken; the caller gives it
    bool CanTakeFree() const;
    void TakeFree();
    int CountUnclaimed() const;

protected:
    void SettleRun() override;

    struct Tables {
        const DesignTable<GiftListData>* gifts;
        const DesignTable<ShopItemData>* membership;
        const DesignTable<DailyGiftData>* freeGift;
    };
    ClubData(std::string sectionKey, EventType type, const Tables& tables)
        : LiveEventData(std::move(sectionKey), type), m_tables(tables) {}
    ClubData(const ClubData&) = default;
    ClubData& operator=(const ClubData&) = default;

private:
    Tables m_tables;
    bool m_isMember = false;
    std::map<int, int> m_taken;  // by day
    int64_t m_freeGiftDay = -1;  // in days of GameClock
    ConsumedTime m_freeGiftTimer;
};

class BreakfastClub : public ClubData {
public:
    BreakfastClub();
    void InitData() override { *this = BreakfastClub(); }
};
class SupperClub : public ClubData {
public:
    SupperClub();
    void InitData() override { *this = SupperClub(); }
};
