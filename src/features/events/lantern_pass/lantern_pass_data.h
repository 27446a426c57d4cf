#pragma once
#include "features/passes/pass_data.h"

// The pass that returns throughout the year.
class LanternPassData : public PassData {
public:
    LanternPassData();
    PassLevels Levels() const override;
    QuestSet& Quests(Period period) const override;
};
