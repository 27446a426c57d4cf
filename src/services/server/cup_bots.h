#pragma once
#include <nlohmann/json_fwd.hpp>

#include <string>
#include <vector>

// Computer players that fill the free places in the cup. Each rank keeps the same bots for a whole grand season. Their
// results are calculated from the season and the time, so they are the same for all players and need no storage.
class CupBots {
public:
    struct Result {
        int64_t score;
        int wave;
    };
    explicit CupBots(const nlohmann::json& settings);

    int CountPerRank() const { return m_countPerRank; }
    std::string Name(int grandSeason, int rank, int number) const;
    bool HasName(const std::string& folded) const;  // whether a bot has this name; `folded` is in lower case
    const std::string& Country(int rank, int number) const;
    Result ResultAt(int season, double seasonProgress, int rank, int number) const;

private:
    const int m_countPerRank;
    const uint64_t m_seed;
    const std::vector<std::pair<int, int>> m_scores;  // by rank: lowest and highest score at the end of a season
    const std::vector<std::string> m_names, m_epithets, m_countries;
};
