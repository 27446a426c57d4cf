#include "daily_ads.h"

#include <algorithm>

void DailyAds::InitData() {
    m_remaining = MAX_VIDEOS;
    for (auto& [step, count] : m_watched) count = 0;
}

int DailyAds::Watched(int step) const {
    const auto found = m_watched.find(step);
    return found == m_watched.end() ? 0 : found->second;
}

void DailyAds::CountVideo(int step) {
    ++m_watched[step];
    --m_remaining;
}

void DailyAds::UpgradeOldSave(const std::vector<int>& needed, bool isRewardPending) {
    if (!m_watched.empty()) return;
    const int done = isRewardPending || m_remaining < 0 ? 0 : std::max(MAX_VIDEOS - 1 - m_remaining, 0);
    for (int step = 0; step < int(needed.size()); ++step) m_watched[step] = step < done ? needed[size_t(step)] : 0;
    m_remaining = done > 0 ? m_remaining + 1 : std::max(m_remaining, MAX_VIDEOS);
}
