#pragma once
#include "offer_period.h"

// A pack of the shop that stands open for some days. They begin when the player has won a certain map, and only once.
class TimedPack : public OfferPeriod {
public:
    void Begin();

protected:
    TimedPack(const char* saveKey, int row, int requiredMap)
        : OfferPeriod(saveKey), m_row(row), m_requiredMap(requiredMap) {}
    int64_t MaxDuration() const override;

private:
    int m_row, m_requiredMap;
};
