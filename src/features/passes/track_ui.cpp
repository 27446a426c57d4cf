#include "track_ui.h"

#include "base/payment_service.h"
#include "design/texts/phrases.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/rewards/reward_texts.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(TrackUI)

void TrackUI::Show(GiftTrack& track) {
    m_track = &track;
    ShowSteps();
}

void TrackUI::ShowSteps() {
    const auto cells = GetCells<TrackStepUI>(*steps, *stepCell, size_t(std::max(m_track->StepCount() - 1, 0)));
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*m_track, int(i));
    lastStep->Show(*m_track, m_track->StepCount() - 1);
    for (TrackStepUI* step : cells) step->tapped.Set<&TrackUI::Tap>(this);
    lastStep->tapped.Set<&TrackUI::Tap>(this);
    locked->SetActive(!m_track->HasPass());
    unlock->GetNode().SetActive(!m_track->HasPass() && PaymentService::current);
    claimAll->interactable = !m_track->UnclaimedSlots().empty();
}

// Scrolls to the first gift to claim, else to the first step that is not reached.
void TrackUI::ScrollToUnclaimed() {
    int first = m_track->StepCount() - 1;
    for (const GiftTrack::Slot slot : m_track->UnclaimedSlots()) first = std::min(first, slot.step);
    for (int step = 0; step < first; ++step)
        if (!m_track->IsReached({GiftTrack::FREE, step})) first = step;
    const float width = steps->Children().empty() ? 0 : steps->Children()[0]->Get<Rect>()->size.x;
    scrollView->SetOffset({width * float(first), 0});
}

void TrackUI::Tap(GiftTrack::Slot slot) {
    if (m_track->IsTaken(slot)) return;
    if (slot.row == GiftTrack::PAID && !m_track->HasPass()) {
        if (!PaymentService::current) return;
        Popups::Ask({.text = Phrases::GetText(unlockQuestion.name),
                     .yes = Phrases::GetText("reward/greatwar_battle_pass_unlock_now"),
                     .scene = "RequirePopupSceneBattlePass",
                     .answer = WhileAlive(this, [this](bool isYes) {
                         if (isYes) passRequested.Raise();
                     })});
    } else if (m_track->IsReached(slot)) Take({slot});
    else if (const Gifts inside = m_track->GiftsAt(slot); inside.size() > 1) RewardTexts::ShowDetails(inside);
    else if (leadsToBattle) unreachedTapped.Raise();
    else Popups::Notify(Phrases::GetText("event/notifi_dont_reach"));
}

void TrackUI::ClaimAll() {
    const GiftTrack::Slots unclaimed = m_track->UnclaimedSlots();
    if (unclaimed.empty()) return;
    if (confirmsClaimAll && (m_track->HasPass() || PaymentService::current)) ConfirmClaimAll(unclaimed);
    else Take(unclaimed);
}

void TrackUI::ConfirmClaimAll(const GiftTrack::Slots& slots) {
    GiftTrack::Slots free, paid;
    for (const GiftTrack::Slot slot : slots) (slot.row == GiftTrack::FREE ? free : paid).push_back(slot);
    if (!m_track->HasPass()) paid = m_track->ReachedSlots(GiftTrack::PAID);
    ScreenStack::Instance().PopUp(PassRewards{.free = m_track->GiftsOf(free),
                                              .paid = m_track->GiftsOf(paid),
                                              .hasPass = m_track->HasPass(),
                                              .answer = WhileAlive(this, [this, slots](PassRewards::Answer answer) {
                                                  if (answer == PassRewards::TAKE) Take(slots);
                                                  if (answer == PassRewards::BUY) passRequested.Raise();
                                              })});
}

// Gives only the gifts of `slots`, even if the player reaches others while choosing.
void TrackUI::Take(const GiftTrack::Slots& slots) {
    Rewards::DrawOrPickEach(m_track->GiftsBySource(slots),
                            WhileAlive(this, [this, slots](const std::vector<SourcedGifts>& got) {
                                const auto canTake = [this](auto slot) { return m_track->CanTake(slot); };
                                if (!std::ranges::all_of(slots, canTake)) return;
                                for (const GiftTrack::Slot slot : slots) m_track->SetTaken(slot);
                                Popups::ShowGifts(Rewards::GiveEach(got));
                            }));
}
