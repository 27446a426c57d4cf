#pragma once
#include "section.h"
#include "social_gifts_taken.h"

class SocialData : public Section {
public:
    SocialGiftsTaken taken;

    SocialData() : Section("social_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("f", taken); }
    void InitData() override { taken.InitData(); }
};
