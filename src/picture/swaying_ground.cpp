#include "swaying_ground.h"

#include "map_layout.h"

#include <algorithm>
#include <cmath>

static bool IsInWood(const MapLayout& map, Vec2 place) {
    constexpr float kMargin = 0.2f;  // woods continue in the border, but their outlines end at the battlefield's edge
    const Vec2 edge = map.size * 0.5f - Vec2{kMargin, kMargin};
    place = {std::clamp(place.x, -edge.x, edge.x), std::clamp(place.y, -edge.y, edge.y)};
    return MapLayout::Contains(map.woods, place);
}

SwayingGround::SwayingGround(const MapLayout& map, const Picture& tile, Vec2 from, Vec2 to)
    : m_whole(tile), m_from(from), m_to(to) {
    constexpr float kPatch = 0.5f;  // scene units; about half a tree
    const int columns = int(std::ceil(map.SizeWithBorder().x / kPatch)),
              rows = std::max(int(std::ceil((from.y - to.y) / kPatch)), 1);
    const auto place = [&](int column, int row) {
        return Vec2{std::lerp(from.x, to.x, float(column) / float(columns)),  // exact at both ends, so that tiles meet
                    std::lerp(from.y, to.y, float(row) / float(rows))};
    };
    const auto onPage = [&](int column, int row) {
        return Vec2{tile.from.x + (tile.to.x - tile.from.x) * float(column) / float(columns),
                    tile.from.y + (tile.to.y - tile.from.y) * float(row) / float(rows)};
    };
    for (int row = 0; row < rows; ++row)
        for (int first = 0, end = 1; first < columns; first = end++) {
            const auto sways = [&](int column, int at) { return IsInWood(map, place(column, at)); };
            const auto isStill = [&](int column) { return !sways(column, row) && !sways(column, row + 1); };
            if (isStill(first))
                while (end < columns && isStill(end) && isStill(end + 1)) ++end;  // join patches that do not sway
            const Picture part{tile.page, onPage(first, row), onPage(end, row + 1), {}};
            m_patches.push_back({part,
                                 {place(first, row), place(end, row), place(end, row + 1), place(first, row + 1)},
                                 {sways(first, row), sways(end, row), sways(end, row + 1), sways(first, row + 1)}});
        }
}

void SwayingGround::Draw(Painter& painter, Vec2 place, float seconds) const {
    if (painter.CanCacheDrawings()) {
        const Vec2 a = place + m_from, b = place + m_to;
        return painter.Draw(m_whole, {a, {b.x, a.y}, b, {a.x, b.y}});
    }
    for (const Patch& patch : m_patches) {
        Vec2 corners[4];
        for (int i = 0; i < 4; ++i) {
            const Vec2 at = patch.corners[i];
            constexpr float kAmplitude = 0.035f;
            const float gust = std::sin(1.7f * seconds - 0.9f * at.x + 0.5f * at.y) +
                               0.5f * std::sin(2.9f * seconds - 1.7f * at.x - 1.1f * at.y);
            corners[i] = place + at + (patch.sways[i] ? Vec2{kAmplitude * gust, 0.3f * kAmplitude * gust} : Vec2());
        }
        painter.Draw(patch.picture, corners);
    }
}
