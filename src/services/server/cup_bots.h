#pragma once
#include <nlohmann/json_fwd.hpp>

#include <string>
#include <vector>

// Millers, goblins off duty and the King's aunt: they play in the cup wherever no player does. The same ones meet in a
// rank for a whole grand season. What they reach follows from the season and the hour alone, so nobody has to keep it,
// and everybody sees the same.
class CupBots {
public:
    struct Result {
        int64_t score;
        int wave;
    };
    explicit CupBots(const nlohmann::json& settings);

    int CountPerRank() const { return m_countPerRank; }
    std::string Name(int grandSeason, int rank, int number) const;
    bool HasName(const std::string& folded) const;  // of one of them, in small letters
    const std::string& Country(int rank, int number) const;
    Result ResultAt(int season, double playedPart, int rank, int number) const;

private:
    const int m_countPerRank;
    const uint64_t m_seed;
    const std::vector<std::pair<int, int>> m_scores;  // of each rank: the weakest and the best when a season ends
    const std::vector<std::string> m_names, m_epithets, m_countries;
};
