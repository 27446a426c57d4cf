#pragma once
#include <nlohmann/json.hpp>

#include <map>
#include <string>
#include <vector>

// The names of the members of a cup result, as the game sends it.
struct CupResultKey {
    static constexpr const char *SEASON = "1", *WAVES = "2", *SECONDS_EARLY = "3", *KILLS = "4", *SECONDS = "5",
                                *HEROES = "6", *SKINS = "7";
};

// Checks whether a reported cup result is possible, given the enemies and timing of each wave. The game reports its own
// results, so a modified game could send anything.
class CupResultCheck {
public:
    explicit CupResultCheck(const nlohmann::json& settings);
    // Returns why the result is impossible, or an empty string. The caller must have checked the types in `result`.
    std::string FindImpossibility(int map, const nlohmann::json& result) const;
    // The latest possible start of a battle that lasted `seconds` and has just ended.
    int64_t LatestStart(int64_t seconds, int64_t now) const { return now + m_graceSeconds - seconds / m_maxSpeed; }

private:
    struct Wave {
        double seconds;
        std::map<std::string, int64_t> enemies;
    };
    struct Map {
        std::vector<Wave> waves;
        size_t repeatFrom, waveCount;  // index of the first wave that repeats; number of waves including repetitions
    };
    const int64_t m_maxSpeed;      // battle seconds per real second
    const int64_t m_graceSeconds;  // how late the message about a battle's start may arrive
    const int64_t m_earlySecondsPerWave;
    const std::string m_hatchling;  // enemy id; spawned by nests, not by waves
    const int64_t m_secondsPerHatchling;
    std::vector<Map> m_maps;
};
