#include "gift_track.h"

#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"
#include "player/rewards.h"

bool GiftTrack::CanTake(Slot place) const {
    return (place.row == FREE || HasPass()) && IsReached(place) && !IsTaken(place) && !GiftsAt(place).empty();
}

GiftTrack::Slots GiftTrack::ReachedSlots(Row row) const {
    Slots reached;
    for (int step = 0; step < StepCount(); ++step)
        if (IsReached({row, step}) && !GiftsAt({row, step}).empty()) reached.push_back({row, step});
    return reached;
}

GiftTrack::Slots GiftTrack::UnclaimedSlots() const {
    Slots waiting;
    for (const Row row : {FREE, PAID})
        for (int step = 0; step < StepCount(); ++step)
            if (CanTake({row, step})) waiting.push_back({row, step});
    return waiting;
}

Gifts GiftTrack::GiftsOf(const Slots& places) const {
    Gifts gifts;
    for (const Slot place : places)
        for (const auto& gift : GiftsAt(place)) gifts.push_back(gift);
    return Rewards::MergeEqual(gifts);
}

void GiftTrack::StoreUnclaimed() {
    const Slots waiting = UnclaimedSlots();
    Profile<UnclaimedGifts>().Add(GiftsOf(waiting));
    for (const Slot place : waiting) SetTaken(place);
}
