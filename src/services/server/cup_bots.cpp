#include "cup_bots.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <stdexcept>

CupBots::CupBots(const nlohmann::json& settings)
    : m_countPerRank(settings.at("inRank")),
      m_seed(settings.at("seed")),
      m_scores(settings.at("scores")),
      m_names(settings.at("names")),
      m_epithets(settings.at("callings")),
      m_countries(settings.at("countries")) {
    // Each bot's name joins the next entry of both lists. The names repeat after the least common multiple of the
    // lists' lengths.
    if (std::lcm(m_names.size(), m_epithets.size()) < size_t(m_countPerRank) * m_scores.size() || m_countries.empty())
        throw std::runtime_error("people: too few names and callings, or their numbers share a divisor");
}

// Returns a number from 0 to below 1. Unlike the standard library's distributions, it is the same on every platform.
static double SeededRandom(std::initializer_list<uint64_t> seeds) {
    uint64_t mixed = 0;
    for (const uint64_t part : seeds) {
        mixed += part + 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        mixed ^= mixed >> 31;
    }
    return double(mixed >> 11) * 0x1p-53;
}

std::string CupBots::Name(int grandSeason, int rank, int number) const {
    constexpr int kStep = 31;  // shifts the names each grand season, so that bots seem to change ranks
    const size_t index = size_t(grandSeason * kStep + rank * m_countPerRank + number);
    return m_names[index % m_names.size()] + m_epithets[index % m_epithets.size()];
}

bool CupBots::HasName(const std::string& folded) const {
    const auto isSame = [](unsigned char letter, unsigned char other) { return std::tolower(letter) == other; };
    return std::ranges::any_of(m_names, [&](const std::string& name) {
        return std::ranges::any_of(
            m_epithets, [&](const std::string& epithet) { return std::ranges::equal(name + epithet, folded, isSame); });
    });
}

const std::string& CupBots::Country(int rank, int number) const {
    return m_countries[size_t(rank * m_countPerRank + number) % m_countries.size()];
}

CupBots::Result CupBots::ResultAt(int season, double seasonProgress, int rank, int number) const {
    const uint64_t bot = uint64_t(rank * m_countPerRank + number), seasonSeed = uint64_t(season);
    // The exponent makes good bots rare, so that players overtake them one at a time.
    const double skill = std::pow((number + SeededRandom({m_seed, bot, seasonSeed})) / m_countPerRank, 1.5);
    const auto [weakest, best] = m_scores[size_t(rank)];

    // Each bot has played once when a season opens and four more times by its end, and improves each time.
    constexpr int kGames = 5;
    int games = 1;
    while (games < kGames &&
           seasonProgress >= (games - 1 + SeededRandom({m_seed, bot, seasonSeed, uint64_t(games)})) / (kGames - 1))
        games++;
    const double score = (weakest + (best - weakest) * skill) * (0.5 + 0.5 * games / kGames);

    // Estimate the wave from the score. The first ten waves are worth increasingly more, later waves about the same.
    constexpr double kFirstTen = 700, kLater = 230;
    const double waves = score < kFirstTen ? std::sqrt(score / kFirstTen) * 10 : 10 + (score - kFirstTen) / kLater;
    return {int64_t(score), int(std::ceil(waves))};
}
