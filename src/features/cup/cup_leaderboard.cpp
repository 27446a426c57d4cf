#include "cup_leaderboard.h"

#include <cmath>

int CupLeaderboard::FindPlayer(const std::string& name) const {
    const auto found = name.empty() ? entries.end() : std::ranges::find(entries, name, &CupEntry::name);
    return found == entries.end() ? -1 : int(found - entries.begin());
}

int64_t CupLeaderboard::EstimatePosition(int64_t score) const {
    if (score < 1 || entries.empty()) return 0;
    const float gap = float(std::max<int64_t>(entries.back().score - score, 0));
    return int64_t(std::nearbyint(gap * 1.025f + float(entries.size()) * 1.5f));
}
