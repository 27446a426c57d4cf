#pragma once
#include "player/rewards.h"

// A track of gifts in two rows: one for all players, one for owners of the pass. A gift that is reached waits until the
// player claims it.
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
    virtual int Goal(int step) const = 0;  // as shown to players: a level, or a number of stars
    virtual bool HasPass() const = 0;
    virtual bool IsReached(Slot slot) const = 0;
    virtual bool IsTaken(Slot slot) const = 0;
    virtual Gifts GiftsAt(Slot slot) const = 0;
    virtual void SetTaken(Slot slot) = 0;  // the caller gives the gifts
    using Source = SourcedGifts::Source;
    virtual Source SourceOf(Slot slot) const = 0;

    bool CanTake(Slot slot) const;
    Slots ReachedSlots(Row row) const;  // all reached slots with gifts, also taken ones
    Slots UnclaimedSlots() const;       // the free row first
    Gifts GiftsOf(const Slots& slots) const;
    std::vector<SourcedGifts> GiftsBySource(const Slots& slots) const;
    void StoreUnclaimed();  // moves the gifts to UnclaimedGifts when the track closes
};
