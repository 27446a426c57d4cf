#include "gift_track.h"

#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"

bool GiftTrack::CanTake(Slot slot) const {
    return (slot.row == FREE || HasPass()) && IsReached(slot) && !IsTaken(slot) && !GiftsAt(slot).empty();
}

GiftTrack::Slots GiftTrack::ReachedSlots(Row row) const {
    Slots reached;
    for (int step = 0; step < StepCount(); ++step)
        if (IsReached({row, step}) && !GiftsAt({row, step}).empty()) reached.push_back({row, step});
    return reached;
}

GiftTrack::Slots GiftTrack::UnclaimedSlots() const {
    Slots unclaimed;
    for (const Row row : {FREE, PAID})
        for (int step = 0; step < StepCount(); ++step)
            if (CanTake({row, step})) unclaimed.push_back({row, step});
    return unclaimed;
}

Gifts GiftTrack::GiftsOf(const Slots& slots) const {
    Gifts gifts;
    for (const Slot slot : slots)
        for (const auto& gift : GiftsAt(slot)) gifts.push_back(gift);
    return Rewards::MergeEqual(gifts);
}

std::vector<SourcedGifts> GiftTrack::GiftsBySource(const Slots& slots) const {
    std::vector<SourcedGifts> lists;
    for (const Slot slot : slots) {
        auto list = std::ranges::find(lists, SourceOf(slot), &SourcedGifts::source);
        if (list == lists.end()) list = lists.insert(list, {SourceOf(slot), {}});
        std::ranges::copy(GiftsAt(slot), std::back_inserter(list->gifts));
    }
    for (SourcedGifts& list : lists) list.gifts = Rewards::MergeEqual(list.gifts);
    return lists;
}

void GiftTrack::StoreUnclaimed() {
    const Slots unclaimed = UnclaimedSlots();
    Profile<UnclaimedGifts>().Add(GiftsOf(unclaimed));
    for (const Slot slot : unclaimed) SetTaken(slot);
}
