#include "map_decorator.h"

#include "motion.h"

#include <algorithm>
#include <map>

using namespace MapShapes;

// Returns points along the edges of roads and areas, `margin` outside of them.
Line MapDecorator::PointsAlong(const Shapes& shapes, double gap, double margin) {
    Line places;
    for (const Shape& shape : shapes)
        for (double i = 0; i < double(shape.line.size()); i += m_plan.RandomBetween(0.3, 0.7) * gap / kStep) {
            const double side = m_plan.RandomBetween(-1, 1) < 0 ? -1 : 1;
            const Vec p = shape.line[size_t(i)] + shape.Normal(size_t(i)) * (side * (shape.halfWidth + margin));
            if (IsFree(p, margin - 0.05)) places.push_back(p);  // rejects points inside an area
        }
    return places;
}

static bool IsInAny(const Shapes& shapes, Vec p, double margin) {
    return std::any_of(shapes.begin(), shapes.end(), [&](const Shape& shape) { return shape.Contains(p, margin); });
}

bool MapDecorator::IsFree(Vec p, double margin) const {
    const bool isCliffFace = IsInAny(m_plan.cliffs, p + Vec{0, 0.6}, 0.4) && !IsInAny(m_plan.cliffs, p, -0.2);
    return !isCliffFace && !IsInAny(m_plan.roads, p, margin) && !IsInAny(m_plan.reservedSpots, p, margin) &&
           !IsInAny(m_plan.waters, p, margin);
}

// A tree must not hide a road or a reserved spot, nor stand so high that the upper edge cuts off its top.
bool MapDecorator::CanPlantTree(Vec p) const {
    for (double height : {0.5, 1.0, 1.5})
        if (IsInAny(m_plan.roads, p + Vec{0, height}, 0.1) || IsInAny(m_plan.reservedSpots, p + Vec{0, height}, 0.65))
            return false;
    return IsFree(p, 0.3) && p.y < (m_plan.IsForBorder() ? m_plan.sizeWithBorder : m_plan.size).y / 2 - 0.9;
}

// Picks the picture whose nearest copy is farthest away, so that equal pictures do not stand side by side.
void MapDecorator::Add(Items& items, const std::vector<std::string>& pictures, Vec at, double minSize, double maxSize) {
    std::map<double, std::string> candidates;
    for (const std::string& picture : pictures) {
        double distance = 2.5;
        for (const Item& other : items)
            if (other.picture == picture) distance = std::min(distance, double((other.at - Vec2(at)).Length()));
        candidates[distance * m_plan.RandomBetween(0.7, 1)] = picture;
    }
    items.push_back({candidates.rbegin()->second, at, float(m_plan.RandomBetween(minSize, maxSize))});
}

MapDecorator::Items MapDecorator::Scatter() {
    Items items;
    for (XmlNode rule : m_plan.theme.children("scatter")) {
        m_plan.Reseed();
        const std::string where = TextOf(rule, "where");
        const double gap = Number(rule, "gap", 1), margin = Number(rule, "margin"), patchy = Number(rule, "patchy", -1);
        const auto inside = [&](const Shapes& shapes) {
            return m_plan.ScatterPoints(
                gap, [&](Vec p) { return IsInAny(shapes, p, -margin) && !IsInAny(m_plan.reservedSpots, p, 0); });
        };
        const auto onGround = [&](Vec p) { return Noise(p * 0.4) > patchy && IsFree(p, margin); };
        const std::vector<std::string> pictures = SplitWords(rule.attribute("art").value());
        const auto addAll = [&](const Line& places) {
            for (Vec p : places) Add(items, pictures, p, Number(rule, "small", 0.8), Number(rule, "big", 1.2));
        };
        if (where == "rim") addAll(PointsAlong(m_plan.roads, gap, margin));
        else if (where == "shore") addAll(PointsAlong(m_plan.waters, gap, margin));
        else if (where == "ledge") addAll(m_plan.cliffLedges);
        else if (where == "foot") addAll(m_plan.cliffFeet);
        else {
            const auto scatter = [&] {
                addAll(where == "road"    ? inside(m_plan.roads)
                       : where == "water" ? inside(m_plan.waters)
                                          : m_plan.ScatterPoints(gap, onGround));
            };
            scatter();
            m_plan.RunForBorder(scatter);
        }
    }
    return items;
}

MapDecorator::Items MapDecorator::PlantTrees() {
    Items trees;
    for (XmlNode wood : m_plan.map.children("wood")) {
        m_plan.Reseed();
        Shapes area{MakeArea(Points(wood))};
        const std::vector<std::string> pictures = SplitWords(wood.attribute("art").value());
        const auto plant = [&] {
            for (Vec p : m_plan.ScatterPoints(Number(wood, "gap", 0.8),
                                              [&](Vec p) { return area[0].Contains(p) && CanPlantTree(p); }))
                Add(trees, pictures, p, 0.8, 1.2);
        };
        plant();
        m_plan.ExtendShapes(area);
        m_plan.RunForBorder(plant);
    }
    return trees;
}
