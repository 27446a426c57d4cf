#pragma once
#include <nlohmann/json_fwd.hpp>

// The cup's schedule: a season lasts a week, a grand season four seasons. Both have ids: seasons count from 1, grand
// seasons from 1,000,001.
class CupSchedule {
public:
    struct SeasonRange {
        int first, last;
    };
    explicit CupSchedule(const nlohmann::json& rules);

    int SeasonAt(int64_t now) const;  // 0 before the first season
    int GrandSeasonOf(int season) const { return kGrandOffset + (season - 1) / m_seasonsPerGrand + 1; }
    bool IsGrandSeason(int id) const { return id > kGrandOffset; }
    SeasonRange SeasonsOf(int id) const;  // the seasons in a grand season; a season contains only itself
    bool IsOver(int id, int64_t now) const { return SeasonsOf(id).last < SeasonAt(now); }

    bool IsPause(int64_t now) const;  // no new battles: the last hour of a season, or before the first
    double SeasonProgress(int season, int64_t now) const;  // from 0 to 1

private:
    static constexpr int kGrandOffset = 1000000;
    int64_t StartOf(int season) const { return m_firstStart + (season - 1) * (m_playSeconds + m_pauseSeconds); }
    const int64_t m_firstStart, m_playSeconds, m_pauseSeconds;
    const int m_seasonsPerGrand;
};
