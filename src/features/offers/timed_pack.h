#pragma once
#include "offer_span.h"

// A pack of the shop that stands open for some days. They begin when the player has won a certain map, and only once.
class TimedPack : public OfferSpan {
public:
    void Begin();

protected:
    TimedPack(const char* member, int row, int requiredMap) : OfferSpan(member), m_row(row), m_map(requiredMap) {}
    int64_t Longest() const override;

private:
    int m_row, m_map;
};
