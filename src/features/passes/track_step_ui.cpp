#include "track_step_ui.h"

REGISTER_COMPONENT(TrackStepUI)

void TrackStepUI::Show(const GiftTrack& track, int step) {
    m_step = step;
    goal->SetPlainText(std::to_string(track.Goal(step)));
    reached->SetActive(track.IsReached({GiftTrack::FREE, step}));
    for (const GiftTrack::Row row : {GiftTrack::FREE, GiftTrack::PAID}) {
        const GiftTrack::Slot slot{row, step};
        const Gifts inside = track.GiftsAt(slot);
        Node& gift = gifts[size_t(row)]->GetNode();
        gift.name = (row == GiftTrack::FREE ? "Free_" : "Premium_") + std::to_string(track.Goal(step));
        gift.SetActive(!inside.empty());
        if (inside.empty()) continue;
        gifts[size_t(row)]->SetData(inside);
        const bool isLocked = !track.IsReached(slot) || (row == GiftTrack::PAID && !track.HasPass());
        gift.Find("Ready")->SetActive(track.CanTake(slot));
        gift.Find("Locked")->SetActive(isLocked);
        gift.Find("Taken")->SetActive(track.IsTaken(slot));
    }
}
