#pragma once
#include <nlohmann/json_fwd.hpp>

// When the cup is played: a season a week, a grand season every four. Both are known by a number; those of grand
// seasons begin at 1,000,001. Games ask for their rewards under the same numbers.
class CupSchedule {
public:
    struct SeasonRange {
        int first, last;
    };
    explicit CupSchedule(const nlohmann::json& rules);

    int SeasonAt(int64_t now) const;  // from 1; 0 before the first
    int GrandSeasonOf(int season) const { return kGrandOffset + (season - 1) / m_seasonsPerGrand + 1; }
    bool IsGrandSeason(int id) const { return id > kGrandOffset; }
    SeasonRange SeasonsOf(int id) const;  // of a season itself
    bool IsOver(int id, int64_t now) const { return SeasonsOf(id).last < SeasonAt(now); }

    bool IsPause(int64_t now) const;                       // the last hour of a season: battles end, but none begins
    double SeasonProgress(int season, int64_t now) const;  // 0 to 1

private:
    static constexpr int kGrandOffset = 1000000;
    int64_t StartOf(int season) const { return m_firstStart + (season - 1) * (m_playSeconds + m_pauseSeconds); }
    const int64_t m_firstStart, m_playSeconds, m_pauseSeconds;
    const int m_seasonsPerGrand;
};
