#include "pass_progress.h"

int PassLevels::EndPointsOf(int level) const {
    return endPoints.empty() ? 0 : endPoints[size_t(std::clamp(level - firstLevel, 0, LastLevel() - 1))];
}

void PassProgress::AddPoints(int number, const PassLevels& levels) {
    if (level >= levels.LastLevel()) return;
    points += number;
    while (level < levels.LastLevel() && points >= levels.EndPointsOf(level)) ++level;
    if (level == levels.LastLevel()) points = levels.EndPointsOf(level);
}

void PassProgress::AddLevels(int number, const PassLevels& levels) {
    if (level >= levels.LastLevel()) return;
    level = std::min(level + number, levels.LastLevel());
    points = levels.EndPointsOf(level == levels.LastLevel() ? level : level - 1);
}

bool PassProgress::IsTaken(GiftTrack::Row row, int ofLevel) const { return std::ranges::count(m_taken[row], ofLevel); }

void PassProgress::SetTaken(GiftTrack::Row row, int ofLevel) {
    if (!IsTaken(row, ofLevel)) m_taken[row].push_back(ofLevel);
}
