#pragma once
#include "design/goods/gifts.h"

// Gifts along a way, in two rows: one for everybody, and one for those who have paid for it. What somebody has reached
// waits until he takes it.
class GiftTrack {
public:
    enum Row { FREE, PAID };
    struct Place {
        Row row;
        int step;  // from 0
    };
    using Places = std::vector<Place>;

    virtual ~GiftTrack() = default;
    virtual int Steps() const = 0;
    virtual int Goal(int step) const = 0;  // as players count: a level, so many stars
    virtual bool IsHolder() const = 0;     // he has paid
    virtual bool IsReached(Place place) const = 0;
    virtual bool IsTaken(Place place) const = 0;
    virtual Gifts GiftsAt(Place place) const = 0;
    virtual void SetTaken(Place place) = 0;             // for whoever gives them
    virtual const char* Source(Place place) const = 0;  // in the statistics

    bool CanTake(Place place) const;
    Places Reached(Row row) const;  // with gifts, taken or not
    Places Waiting() const;         // those for everybody first
    Gifts GiftsOf(const Places& places) const;
    void KeepWaiting();  // for the player, when the way is closed: KeptGifts
};
