#include "cup_result_check.h"

#include <algorithm>

using nlohmann::json;

CupResultCheck::CupResultCheck(const json& settings)
    : m_maxSpeed(settings.at("cupRuns").at("fastest")),
      m_graceSeconds(settings.at("cupRuns").at("secondsOfGrace")),
      m_earlySecondsPerWave(settings.at("cupRuns").at("earlySecondsPerWave")),
      m_hatchling(settings.at("cupRuns").at("hatchling")),
      m_secondsPerHatchling(settings.at("cupRuns").at("secondsPerHatchling")) {
    for (const json& map : settings.at("cupWaves")) {
        Map& rules = m_maps.emplace_back(Map{{}, map.at("again"), map.at("all")});
        for (const json& wave : map.at("waves")) rules.waves.push_back({wave.at(0), wave.at(1)});
    }
}

std::string CupResultCheck::FindImpossibility(int map, const json& result) const {
    const Map& mapRules = m_maps.at(size_t(map));
    const size_t waves = result.at(CupResultKey::WAVES);
    const int64_t early = result.at(CupResultKey::SECONDS_EARLY), seconds = result.at(CupResultKey::SECONDS);
    if (waves > mapRules.waveCount) return "too many waves";
    if (early > int64_t(waves) * m_earlySecondsPerWave) return "waves called too early";

    double shortest = 0, longest = 0;  // a wave begins when the previous one is complete, or by a countdown
    std::map<std::string, int64_t> spawned;
    for (size_t wave = 0; wave < waves; wave++) {
        const size_t given = mapRules.waves.size();
        const Wave& data =
            mapRules.waves[wave < given ? wave : mapRules.repeatFrom + (wave - given) % (given - mapRules.repeatFrom)];
        if (wave + 1 < waves) shortest += data.seconds;
        longest += data.seconds + double(m_earlySecondsPerWave);
        for (const auto& [enemy, count] : data.enemies) spawned[enemy] += count;
    }
    // Nests spawn only while waves come, whatever duration the game reports.
    spawned[m_hatchling] += int64_t(std::min(double(seconds), longest)) / m_secondsPerHatchling;
    constexpr int kRounding = 1;
    if (double(seconds + kRounding) < shortest) return "too short for its waves";
    for (const auto& [enemy, count] : result.at(CupResultKey::KILLS).items())
        if (count.get<int64_t>() > spawned[enemy]) return "too many kills of enemy " + enemy;
    return "";
}
