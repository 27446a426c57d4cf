#pragma once
#include "offer_period.h"

// A shop pack that is offered only once: for some days after the player has won a certain map.
class TimedPack : public OfferPeriod {
public:
    void StartTimer();  // does nothing before the victory, or if the offer has already begun

protected:
    TimedPack(const char* saveKey, int row, int requiredMap)
        : OfferPeriod(saveKey), m_row(row), m_requiredMap(requiredMap) {}
    int64_t MaxDuration() const override;

private:
    int m_row, m_requiredMap;
};
