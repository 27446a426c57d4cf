#pragma once
#include "facebook_data.h"
#include "i_data.h"

// Social-network rewards that are given once.
class SocialData : public IData {
public:
    FacebookData facebook;

    SocialData() : IData("social_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("f", facebook); }
    void InitData() override { facebook.InitData(); }
};
