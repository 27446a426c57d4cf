#pragma once
#include "section.h"

// Has the player got the gift that makes up for something?
class Compensation : public Section {
public:
    Compensation() : Section("compensation") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", userReceivedCompensation); }
    void InitData() override { userReceivedCompensation = 0; }
    void InsertData(Record* stored) override;

    void SetReceivedGift() { userReceivedCompensation = 1; }  // the caller marks the section
    bool UserReceivedCompensation() const { return userReceivedCompensation > 0; }

private:
    int userReceivedCompensation = 0;
};
