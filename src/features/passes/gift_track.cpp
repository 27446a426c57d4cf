#include "gift_track.h"

#include "features/quests/kept_gifts.h"
#include "player/profile.h"
#include "player/rewards.h"

bool GiftTrack::CanTake(Place place) const {
    return (place.row == FREE || IsHolder()) && IsReached(place) && !IsTaken(place) && !GiftsAt(place).empty();
}

GiftTrack::Places GiftTrack::Reached(Row row) const {
    Places reached;
    for (int step = 0; step < Steps(); ++step)
        if (IsReached({row, step}) && !GiftsAt({row, step}).empty()) reached.push_back({row, step});
    return reached;
}

GiftTrack::Places GiftTrack::Waiting() const {
    Places waiting;
    for (const Row row : {FREE, PAID})
        for (int step = 0; step < Steps(); ++step)
            if (CanTake({row, step})) waiting.push_back({row, step});
    return waiting;
}

Gifts GiftTrack::GiftsOf(const Places& places) const {
    Gifts gifts;
    for (const Place place : places)
        for (const auto& gift : GiftsAt(place)) gifts.push_back(gift);
    return Rewards::CompactGift(gifts);
}

void GiftTrack::KeepWaiting() {
    const Places waiting = Waiting();
    Profile<KeptGifts>().Keep(GiftsOf(waiting));
    for (const Place place : waiting) SetTaken(place);
}
