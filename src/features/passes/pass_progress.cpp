#include "pass_progress.h"

int PassLevels::EndOf(int level) const {
    return ends.empty() ? 0 : ends[size_t(std::clamp(level - first, 0, Last() - 1))];
}

void PassProgress::AddPoints(int number, const PassLevels& levels) {
    if (level >= levels.Last()) return;
    points += number;
    while (level < levels.Last() && points >= levels.EndOf(level)) ++level;
    if (level == levels.Last()) points = levels.EndOf(level);
}

void PassProgress::AddLevels(int number, const PassLevels& levels) {
    if (level >= levels.Last()) return;
    level = std::min(level + number, levels.Last());
    points = levels.EndOf(level == levels.Last() ? level : level - 1);
}

bool PassProgress::IsTaken(GiftTrack::Row row, int ofLevel) const { return std::ranges::count(m_taken[row], ofLevel); }

void PassProgress::SetTaken(GiftTrack::Row row, int ofLevel) {
    if (!IsTaken(row, ofLevel)) m_taken[row].push_back(ofLevel);
}
