#pragma once
#include "map_layout.h"
#include "map_plan.h"

// What lies about and grows on a map, wherever there is room beside its roads and named things.
class MapGrowth {
public:
    using Stamp = MapLayout::Stamp;
    using Stamps = MapLayout::Stamps;
    explicit MapGrowth(MapPlan& plan) : m_plan(plan) {}
    Stamps Scatter();  // small things, by the rules of the theme
    Stamps Plant();    // the woods
    bool CanGrow(MapPlan::Vec foot) const;

private:
    using Line = MapPlan::Line;
    using Shapes = MapPlan::Shapes;
    using Vec = MapPlan::Vec;
    Line Along(const Shapes& shapes, double gap, double margin);
    bool IsFree(Vec p, double margin) const;
    void Add(Stamps& stamps, const std::vector<std::string>& arts, Vec at, double small, double big);
    MapPlan& m_plan;
};
