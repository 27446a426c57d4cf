#include "fortune_scene.h"

#include "base/random.h"
#include "design/texts/phrases.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/popups.h"

void FortuneScene::Explain() { Popups::ShowMessage(Phrases::GetText("event/daily_fortune_info")); }

std::vector<double> FortuneScene::Weights() const {
    std::vector<double> weights;
    for (const auto& row : Segments()) weights.push_back(row->rate);
    for (const int segment : WonSegments())
        if (size_t(segment) < weights.size()) weights[size_t(segment)] = 0;
    return weights;
}

// A turning wheel keeps its segments until it stops.
void FortuneScene::Refresh() {
    rewards->Show();
    if (!IsTurning()) ShowWheel();
}

void FortuneScene::ShowWheel() {
    Gifts gifts;
    for (const auto& row : Segments()) gifts.push_back(row->GetGift().Clone());
    wheel->Show(gifts, Weights(), WonSegments());
}

// Completes a spin during which the app was closed: shows the result and gives the gift.
void FortuneScene::OnShow() {
    const int segment = Profile<DailyState>().fortune.targetSegment;
    if (IsTurning() || segment < 0 || size_t(segment) >= Segments().size()) return;
    wheel->JumpTo(segment);
    OnStopped(segment, *Segments()[size_t(segment)]);
}

void FortuneScene::StartWheel() {
    if (IsTurning()) return;
    SetDrawnSegment(std::max(Random::PickWeighted(Weights()), 0));
    FortuneWheelState& fortune = Profile<DailyState>().fortune;
    ++fortune.spins;
    fortune.targetSegment = m_drawnSegment;
    Profile<DailyState>().SaveSoon();
    wheel->SpinTo(m_drawnSegment, Bind<&FortuneScene::OnWheelStopped>(this));
}

void FortuneScene::SetDrawnSegment(int segment) {
    m_drawnSegment = segment;
    disableBackKey = IsTurning();
    spin->interactable = !IsTurning();
    back->GetNode().SetActive(!IsTurning());
}

void FortuneScene::OnWheelStopped() {
    const int segment = m_drawnSegment;
    SetDrawnSegment(-1);
    OnStopped(segment, *Segments()[size_t(segment)]);
}

void FortuneScene::GiveReward(const WheelSegmentData& row, std::function<void()> onGiven,
                              std::function<void()> onSeen) {
    Rewards::DrawOrPick({row.GetGift().Clone()},
                        WhileAlive(this, [onGiven, onSeen](bool isComplete, const Gifts& gifts) {
                            if (!isComplete) return;
                            onGiven();
                            Profile<DailyState>().fortune.targetSegment = -1;
                            Profile<DailyState>().SaveSoon();
                            Rewards::Give(gifts, true, "daily_fortune");
                            Popups::ShowGifts(gifts, onSeen);
                        }));
}
