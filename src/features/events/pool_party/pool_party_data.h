#pragma once
#include "features/passes/pass_data.h"

// The summer pass.
class PoolPartyData : public PassData {
public:
    PoolPartyData();
    PassLevels Levels() const override;
    QuestSet& Quests(Period period) const override;
};
