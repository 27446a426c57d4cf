#include "fortune_scene.h"

#include "base/chance.h"
#include "design/texts/phrases.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/popups.h"

void FortuneScene::Explain() { Popups::Explain(Phrases::GetText("event/daily_fortune_info")); }

std::vector<double> FortuneScene::Weights() const {
    std::vector<double> weights;
    for (const auto& row : Fields()) weights.push_back(row->rate);
    for (const int field : Won())
        if (size_t(field) < weights.size()) weights[size_t(field)] = 0;
    return weights;
}

// What he is about to win stays on the wheel until it stands still.
void FortuneScene::Refresh() {
    board->Show();
    if (!IsTurning()) ShowWheel();
}

void FortuneScene::ShowWheel() {
    Gifts gifts;
    for (const auto& row : Fields()) gifts.push_back(row->GetGift().Clone());
    wheel->Show(gifts, Weights(), Won());
}

// A turn that the end of the program cut short has been made.
void FortuneScene::OnShow() {
    const int field = Profile<Daily>().fortune.turningTo;
    if (IsTurning() || field < 0 || size_t(field) >= Fields().size()) return;
    wheel->StandAt(field);
    OnStopped(field, *Fields()[size_t(field)]);
}

void FortuneScene::Turn() {
    if (IsTurning()) return;
    SetTurning(std::max(Chance::DrawWeighted(Weights()), 0));
    Fortune& fortune = Profile<Daily>().fortune;
    ++fortune.spins, fortune.turningTo = m_field;
    Profile<Daily>().SaveSoon();
    wheel->TurnTo(m_field, Bind<&FortuneScene::OnWheelStopped>(this));
}

void FortuneScene::SetTurning(int field) {
    m_field = field;
    disableBackKey = IsTurning();
    spin->interactable = !IsTurning();
    back->GetNode().SetActive(!IsTurning());
}

void FortuneScene::OnWheelStopped() {
    const int field = m_field;
    SetTurning(-1);
    OnStopped(field, *Fields()[size_t(field)]);
}

void FortuneScene::Give(const SpinItemData& row, std::function<void()> given, std::function<void()> seen) {
    Rewards::DrawOrPick({row.GetGift().Clone()}, WhileAlive(this, [given, seen](bool isComplete, const Gifts& gifts) {
                            if (!isComplete) return;
                            given();
                            Profile<Daily>().fortune.turningTo = -1;
                            Profile<Daily>().SaveSoon();
                            Rewards::AddData(gifts, true, "daily_fortune");
                            Popups::ShowGifts(gifts, seen);
                        }));
}
