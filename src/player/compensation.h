#pragma once
#include "section.h"

// Has the player got the gift that makes up for something? He gets only one, ever: not that of a later version.
class Compensation : public Section {
public:
    Compensation() : Section("compensation") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_received); }
    void InitData() override { m_received = 0; }
    void ApplyStored(Record* stored) override;

    void SetReceived() { m_received = 1; }  // the caller marks the section
    bool HasReceived() const { return m_received > 0; }

private:
    int m_received = 0;
};
