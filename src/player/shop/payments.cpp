#include "payments.h"

#include "base/kest_analytics.h"
#include "player/days/day_rollover.h"

void Payments::Add(const std::string& productId) {
    ++m_products[productId];
    ++m_count;
    m_daysSinceLast = 0;
    KestAnalytics::SetProperty("iap_count", m_count);
    SaveSoon();
}

void Payments::BeginDay() {
    constexpr int kWeek = 7;
    m_daysSinceLast = m_daysSinceLast < kWeek ? m_daysSinceLast + 1 : 0;
    SaveSoon();
}
static const DayRollover newDay(11, [] { Profile<Payments>().BeginDay(); });
