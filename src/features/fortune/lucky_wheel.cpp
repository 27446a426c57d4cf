#include "lucky_wheel.h"

#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "design/texts/phrases.h"
#include "ui/ui.h"

#include <cmath>
#include <numeric>

REGISTER_COMPONENT(WheelSegmentUI)
REGISTER_COMPONENT(LuckyWheel)

void LuckyWheel::Show(const Gifts& gifts, const std::vector<double>& weights, const std::vector<int>& won) {
    m_segments.clear();
    for (Node* child : disc->Children())
        if (WheelSegmentUI* segment = child->Get<WheelSegmentUI>()) m_segments.push_back(segment);
    if (m_segments.size() != gifts.size())
        return LogError("[Fortune] " + std::to_string(gifts.size()) + " gifts for " +
                        std::to_string(m_segments.size()) + " segments");
    const double all = std::accumulate(weights.begin(), weights.end(), 0.0);
    for (size_t i = 0; i < gifts.size(); ++i) {
        const double percent = all > 0 ? 100 * weights.at(i) / all : 0;
        m_segments[i]->chance->SetPlainText(percent > 0 ? Phrases::Percent(std::max(std::lround(percent), 1L)) : "");
        const bool isWon = std::ranges::count(won, int(i)) > 0;
        m_segments[i]->gift->SetData(*gifts[i]);
        m_segments[i]->gift->GetNode().SetActive(!isWon);
        m_segments[i]->wonMark->SetActive(isWon);
    }
}

void LuckyWheel::JumpTo(int segment) { disc->SetLocalAngle(AngleOf(segment)); }

// Plays a click for each segment that passes the pointer.
void LuckyWheel::SetAngle(float angle) {
    const auto segmentAt = [this](float position) { return std::lround(position / AngleOf(1)); };
    if (segmentAt(angle) != segmentAt(disc->LocalAngle())) SoundManager::PlayUISound(UiSound::WHEEL);
    disc->SetLocalAngle(angle);
}

void LuckyWheel::SpinTo(int segment, const Delegate<>& onStopped) {
    const float begin = std::fmod(disc->LocalAngle(), 360.f) - 360;
    const float end = AngleOf(segment) - 360 * float(Random::Range(int(turns.x), int(turns.y)) + 2);
    Ui::Get()
        .tweens
        .AnimateNumber(*disc, begin, end, Random::Range(duration.x, duration.y), Bind<&LuckyWheel::SetAngle>(this))
        .WithEasing(Easing::OUT_CUBIC)
        .InRealTime()
        .Then(onStopped);
}

void WheelCheck::CheckRowCount(const char* screen, const std::string& table, size_t rows, Faults& faults) {
    std::vector<WheelSegmentUI*> segments;
    if (const Node* scene = World::Get().templates.Get(screen)) scene->GetAll(segments);
    if (rows > 0 && rows != segments.size())  // another check reports unreadable tables
        faults.Add("content/tables/" + table + ".csv:1",
                   std::to_string(rows) + " gifts for a wheel with " + std::to_string(segments.size()) + " segments");
}
