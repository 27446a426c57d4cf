#pragma once
#include "section.h"

// Whether the player has received a compensation gift. Each player gets only one, even if a later version offers
// another.
class Compensation : public Section {
public:
    Compensation() : Section("compensation") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_received); }
    void InitData() override { m_received = 0; }
    void ApplyStored(Record* stored) override;

    void SetReceived() { m_received = 1; }  // the caller must call SaveSoon
    bool HasReceived() const { return m_received > 0; }

private:
    int m_received = 0;
};
