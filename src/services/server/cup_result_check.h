#pragma once
#include <nlohmann/json.hpp>

#include <map>
#include <string>
#include <vector>

// What can happen in a battle of the cup: who comes in which wave, and how soon the next one can be called. The game
// tells how its battles ended, and anybody can tell the same without having played.
class CupResultCheck {
public:
    explicit CupResultCheck(const nlohmann::json& settings);
    // Why nobody can have done it; empty: somebody can. The members have been found to be numbers.
    std::string FindImpossibility(int map, const nlohmann::json& result) const;
    // The latest time at which a battle can have begun that is over now.
    int64_t LatestStart(int64_t seconds, int64_t now) const { return now + m_graceSeconds - seconds / m_maxSpeed; }

private:
    struct Wave {
        double seconds;
        std::map<std::string, int64_t> enemies;
    };
    struct Map {
        std::vector<Wave> waves;
        size_t repeatFrom, waveCount;  // the first that comes again, and how many there are with all repetitions
    };
    const int64_t m_maxSpeed;      // seconds of a battle that pass in one of the clock
    const int64_t m_graceSeconds;  // seconds that the message of the battle's beginning may need
    const int64_t m_earlySecondsPerWave;
    const std::string m_hatchling;  // crawls out of nests, in no wave
    const int64_t m_secondsPerHatchling;
    std::vector<Map> m_maps;
};
