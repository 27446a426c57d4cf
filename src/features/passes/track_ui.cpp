#include "track_ui.h"

#include "base/store.h"
#include "design/texts/phrases.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(TrackUI)

void TrackUI::Show(GiftTrack& track) {
    m_track = &track;
    ShowSteps();
}

void TrackUI::ShowSteps() {
    const auto cells = Cells<TrackStepUI>(*steps, *stepCell, size_t(std::max(m_track->Steps() - 1, 0)));
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*m_track, int(i));
    last->Show(*m_track, m_track->Steps() - 1);
    for (TrackStepUI* step : cells) step->wanted.Set<&TrackUI::Tap>(this);
    last->wanted.Set<&TrackUI::Tap>(this);
    locked->SetActive(!m_track->IsHolder());
    unlock->GetNode().SetActive(!m_track->IsHolder() && Store::current);
    claimAll->interactable = !m_track->Waiting().empty();
}

// Else to the next one to be earned.
void TrackUI::ScrollToWaiting() {
    int first = m_track->Steps() - 1;
    for (const GiftTrack::Place place : m_track->Waiting()) first = std::min(first, place.step);
    for (int step = 0; step < first; ++step)
        if (!m_track->IsReached({GiftTrack::FREE, step})) first = step;
    const float width = steps->Children().empty() ? 0 : steps->Children()[0]->Get<Rect>()->size.x;
    view->SetOffset({width * float(first), 0});
}

void TrackUI::Tap(GiftTrack::Place place) {
    if (m_track->IsTaken(place)) return;
    if (place.row == GiftTrack::PAID && !m_track->IsHolder()) {
        if (!Store::current) return;
        Popups::Ask({.text = Phrases::GetText(question.name),
                     .yes = Phrases::GetText("reward/greatwar_battle_pass_unlock_now"),
                     .scene = "RequirePopupSceneBattlePass",
                     .answer = WhileAlive(this, [this](bool isYes) {
                         if (isYes) passWanted.Raise();
                     })});
    } else if (m_track->IsReached(place)) Take({place});
    else if (leadsOn) notReached.Raise();
    else Popups::Tell(Phrases::GetText("event/notifi_dont_reach"));
}

void TrackUI::ClaimAll() {
    const GiftTrack::Places waiting = m_track->Waiting();
    if (waiting.empty()) return;
    if (asksFirst) AskForAll(waiting);
    else Take(waiting);
}

void TrackUI::AskForAll(const GiftTrack::Places& places) {
    GiftTrack::Places free, paid;
    for (const GiftTrack::Place place : places) (place.row == GiftTrack::FREE ? free : paid).push_back(place);
    if (!m_track->IsHolder()) paid = m_track->Reached(GiftTrack::PAID);
    ScreenStack::Instance().PopUp(PassNews{.free = m_track->GiftsOf(free),
                                           .paid = m_track->GiftsOf(paid),
                                           .hasPass = m_track->IsHolder() || !Store::current,
                                           .answer = WhileAlive(this, [this, places](PassNews::Answer answer) {
                                               if (answer == PassNews::TAKE) Take(places);
                                               if (answer == PassNews::BUY) passWanted.Raise();
                                           })});
}

// Choices may take their time: whatever is reached meanwhile is not among them.
void TrackUI::Take(const GiftTrack::Places& places) {
    Rewards::DrawOrPick(m_track->GiftsOf(places), WhileAlive(this, [this, places](bool isComplete, const Gifts& got) {
                            const auto canTake = [this](auto place) { return m_track->CanTake(place); };
                            if (!isComplete || !std::ranges::all_of(places, canTake)) return;
                            for (const GiftTrack::Place place : places) m_track->SetTaken(place);
                            Rewards::AddData(got, true, m_track->Source(places[0]));
                            Popups::ShowGifts(got);
                        }));
}
