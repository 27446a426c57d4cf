#pragma once
#include "features/passes/pass_data.h"

// A pass that returns several times a year.
class LanternPassData : public PassData {
public:
    LanternPassData();
    PassLevels Levels() const override;
    QuestSet& Quests(Period period) const override;
};
