#pragma once
#include "section.h"

// Has the player got the gift that makes up for something? He gets only one, ever: not that of a later version.
class Compensation : public Section {
public:
    Compensation() : Section("compensation") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_userReceivedCompensation); }
    void InitData() override { m_userReceivedCompensation = 0; }
    void InsertData(Record* stored) override;

    void SetReceivedGift() { m_userReceivedCompensation = 1; }  // the caller marks the section
    bool UserReceivedCompensation() const { return m_userReceivedCompensation > 0; }

private:
    int m_userReceivedCompensation = 0;
};
