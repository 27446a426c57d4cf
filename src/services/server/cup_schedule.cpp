#include "cup_schedule.h"

#include <nlohmann/json.hpp>

#include <algorithm>

CupSchedule::CupSchedule(const nlohmann::json& rules)
    : m_firstStart(rules.at("1").at("4")),
      m_playSeconds(rules.at("1").at("0")),
      m_pauseSeconds(rules.at("1").at("1")),
      m_seasonsPerGrand(rules.at("1").at("2")) {}

int CupSchedule::SeasonAt(int64_t now) const {
    return now <= m_firstStart ? 0 : int((now - m_firstStart) / (m_playSeconds + m_pauseSeconds)) + 1;
}

CupSchedule::SeasonRange CupSchedule::SeasonsOf(int id) const {
    if (!IsGrandSeason(id)) return {id, id};
    const int last = (id - kGrandOffset) * m_seasonsPerGrand;
    return {last - m_seasonsPerGrand + 1, last};
}

bool CupSchedule::IsPause(int64_t now) const {
    const int season = SeasonAt(now);
    return season == 0 || now >= StartOf(season) + m_playSeconds;
}

double CupSchedule::SeasonProgress(int season, int64_t now) const {
    return std::clamp(double(now - StartOf(season)) / double(m_playSeconds), 0.0, 1.0);
}
