#include "lucky_wheel.h"

#include "base/chance.h"
#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "ui/ui.h"

#include <cmath>
#include <numeric>

REGISTER_COMPONENT(WheelFieldUI)
REGISTER_COMPONENT(LuckyWheel)

void LuckyWheel::Show(const Gifts& gifts, const std::vector<double>& weights, const std::vector<int>& won) {
    m_fields.clear();
    for (Node* child : disc->Children())
        if (WheelFieldUI* field = child->Get<WheelFieldUI>()) m_fields.push_back(field);
    if (m_fields.size() != gifts.size())
        return LogError("[Fortune] " + std::to_string(gifts.size()) + " gifts for " + std::to_string(m_fields.size()) +
                        " fields");
    const double all = std::accumulate(weights.begin(), weights.end(), 0.0);
    for (size_t i = 0; i < gifts.size(); ++i) {
        const double percent = all > 0 ? 100 * weights.at(i) / all : 0;
        m_fields[i]->chance->WritePlain(percent > 0 ? Phrases::Percent(std::max(std::lround(percent), 1L)) : "");
        const bool isWon = std::ranges::count(won, int(i)) > 0;
        m_fields[i]->gift->SetData(*gifts[i]);
        m_fields[i]->gift->GetNode().SetActive(!isWon);
        m_fields[i]->won->SetActive(isWon);
    }
}

void LuckyWheel::StandAt(int field) { disc->SetLocalAngle(AngleOf(field)); }

// The pointer clicks on each field that passes it.
void LuckyWheel::Turn(float angle) {
    const auto isAt = [this](float at) { return std::lround(at / AngleOf(1)); };
    if (isAt(angle) != isAt(disc->LocalAngle())) SoundManager::PlayUISound(UiSound::WHEEL);
    disc->SetLocalAngle(angle);
}

void LuckyWheel::TurnTo(int field, const Delegate<>& stopped) {
    const float begin = std::fmod(disc->LocalAngle(), 360.f) - 360;
    const float end = AngleOf(field) - 360 * float(Chance::Range(int(turns.x), int(turns.y)) + 2);
    Ui::Get()
        .tweens.Number(*disc, begin, end, Chance::Range(seconds.x, seconds.y), Bind<&LuckyWheel::Turn>(this))
        .With(Easing::OUT_CUBIC)
        .InRealTime()
        .Then(stopped);
}
