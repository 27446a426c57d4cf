#pragma once
#include "design/goods/gifts.h"

// Gifts along a way, in two rows: one for everybody, and one for those who have paid for it. What somebody has reached
// waits until he takes it.
class GiftTrack {
public:
    enum Row { FREE, PAID };
    struct Slot {
        Row row;
        int step;  // from 0
    };
    using Slots = std::vector<Slot>;

    virtual ~GiftTrack() = default;
    virtual int StepCount() const = 0;
    virtual int Goal(int step) const = 0;  // as players count: a level, so many stars
    virtual bool HasPass() const = 0;      // he has paid
    virtual bool IsReached(Slot slot) const = 0;
    virtual bool IsTaken(Slot slot) const = 0;
    virtual Gifts GiftsAt(Slot slot) const = 0;
    virtual void SetTaken(Slot slot) = 0;                      // for whoever gives them
    virtual const char* AnalyticsSource(Slot slot) const = 0;  // in the statistics

    bool CanTake(Slot slot) const;
    Slots ReachedSlots(Row row) const;  // with gifts, taken or not
    Slots UnclaimedSlots() const;       // those for everybody first
    Gifts GiftsOf(const Slots& slots) const;
    void StoreUnclaimed();  // for the player, when the way is closed: UnclaimedGifts
};
