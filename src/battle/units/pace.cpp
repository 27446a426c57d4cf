#include "pace.h"

#include "base_unit.h"

void Pace::Change(BaseUnit& unit, const Component* who, float ratio) {
    Pace* pace = unit.Get<Pace>();
    if (!pace) pace = &unit.GetNode().Add<Pace>();
    std::erase_if(pace->m_ratios, [=](const auto& one) { return one.first == who; });
    if (ratio != 1) pace->m_ratios.emplace_back(who, ratio);
    float all = 1;
    for (const auto& one : pace->m_ratios) all *= one.second;
    unit.moveSpeed = unit.maxMoveSpeed * all;
    unit.SetMoveAnimationSpeed(all);
}
