#pragma once
#include "map_layout.h"
#include "map_plan.h"

// Places decorations on a map, but not over the objects that the map file places.
class MapDecorator {
public:
    using Item = MapLayout::Item;
    using Items = MapLayout::Items;
    explicit MapDecorator(MapPlan& plan) : m_plan(plan) {}
    Items Scatter();     // small objects, by the rules of the theme
    Items PlantTrees();  // in the map's woods
    bool CanPlantTree(MapPlan::Vec foot) const;

private:
    using Line = MapPlan::Line;
    using Shapes = MapPlan::Shapes;
    using Vec = MapPlan::Vec;
    Line PointsAlong(const Shapes& shapes, double gap, double margin);
    bool IsFree(Vec p, double margin) const;
    void Add(Items& items, const std::vector<std::string>& pictures, Vec at, double minSize, double maxSize);
    MapPlan& m_plan;
};
