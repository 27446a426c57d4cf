#include "walkable_ground.h"

#include "picture/map_layout.h"

#include <queue>

namespace {

constexpr float kRoadHalfWidth = 0.8f;  // scene units
constexpr Vec2 kSlotRadii{0.6f, 0.35f};

bool IsFree(const MapLayout& map, Vec2 place) {
    const auto isNear = [&](Vec2 point) { return (point - place).LengthSquared() < kRoadHalfWidth * kRoadHalfWidth; };
    for (const MapLayout::Positions& road : map.roads)
        if (std::ranges::any_of(road, isNear)) return true;
    const auto isOn = [&](Vec2 slot) {
        return Vec2{(place.x - slot.x) / kSlotRadii.x, (place.y - slot.y) / kSlotRadii.y}.LengthSquared() < 1;
    };
    return std::ranges::none_of(map.towerSlots, isOn) && !MapLayout::Contains(map.blockedAreas, place);
}

}  // namespace

WalkableGround::WalkableGround(const MapLayout& map)
    : m_origin(map.size * -0.5f), m_width(int(map.size.x / kCell)), m_height(int(map.size.y / kCell)) {
    m_isWalkable.resize(size_t(m_width * m_height));
    // hidden ground is walkable in tunnels, but not on maps where enemies come from a hidden gate
    const auto isHidden = [&](Vec2 place) { return MapLayout::Contains(map.hiddenAreas, place); };
    const bool hasHiddenGate = std::ranges::any_of(map.roads, [&](const auto& road) { return isHidden(road.front()); });
    for (int cell = 0; cell < m_width * m_height; ++cell)
        m_isWalkable[size_t(cell)] = IsFree(map, CellCentre(cell)) && !(hasHiddenGate && isHidden(CellCentre(cell)));
    RemoveUnreachable(map);
}

void WalkableGround::RemoveUnreachable(const MapLayout& map) {
    std::vector<bool> isReached(m_isWalkable.size());
    std::vector<int> open;
    const auto visit = [&](int cell, bool = false) {
        if (isReached[size_t(cell)]) return;
        isReached[size_t(cell)] = true;
        open.push_back(cell);
    };
    for (const MapLayout::Positions& road : map.roads)
        for (Vec2 point : road)
            if (IsWalkable(point)) visit(CellAt(point));
    while (!open.empty()) {
        const int cell = open.back();
        open.pop_back();
        ForNeighbours(cell, visit);
    }
    m_isWalkable = std::move(isReached);
}

template<class Visitor>
void WalkableGround::ForNeighbours(int cell, Visitor visit) const {
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x) {
            const int column = cell % m_width + x, other = cell + y * m_width + x;
            if (column < 0 || column >= m_width || other < 0 || other >= m_width * m_height) continue;
            if (other != cell && m_isWalkable[size_t(other)]) visit(other, x && y);
        }
}

int WalkableGround::CellAt(Vec2 place) const {
    const int x = int(std::floor((place.x - m_origin.x) / kCell)), y = int(std::floor((place.y - m_origin.y) / kCell));
    if (x < 0 || y < 0 || place.x >= -m_origin.x || place.y >= -m_origin.y) return -1;
    return std::min(y, m_height - 1) * m_width + std::min(x, m_width - 1);  // the last cells reach to the map's edge
}

Vec2 WalkableGround::CellCentre(int cell) const {
    return m_origin + Vec2{float(cell % m_width) + 0.5f, float(cell / m_width) + 0.5f} * kCell;
}

bool WalkableGround::IsWalkable(Vec2 place) const {
    const int cell = CellAt(place);
    return cell >= 0 && m_isWalkable[size_t(cell)];
}

int WalkableGround::NearestWalkableCell(Vec2 place) const {
    if (IsWalkable(place)) return CellAt(place);
    int nearest = -1;
    float nearestDistance = 1e9f;
    for (int cell = 0; cell < m_width * m_height; ++cell) {
        const float distance = (CellCentre(cell) - place).LengthSquared();
        if (m_isWalkable[size_t(cell)] && distance < nearestDistance) {
            nearestDistance = distance;
            nearest = cell;
        }
    }
    return nearest;
}

bool WalkableGround::IsDirectPathFree(Vec2 from, Vec2 to) const {
    const int steps = int((to - from).Length() / (kCell / 2)) + 1;
    for (int i = 1; i < steps; ++i)
        if (!IsWalkable(from + (to - from) * (float(i) / float(steps)))) return false;
    return true;
}

std::vector<Vec2> WalkableGround::FindPath(Vec2 from, Vec2 to) const {
    if (!IsWalkable(to)) return {};
    if (IsDirectPathFree(from, to)) return {to};

    // find the shortest path over the cells with A*, searching from the goal
    const int start = NearestWalkableCell(from), goal = CellAt(to);
    std::vector<float> length(m_isWalkable.size(), 1e9f);
    std::vector<int> next(m_isWalkable.size(), -1);
    using Entry = std::pair<float, int>;
    std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;
    length[size_t(goal)] = 0;
    open.push({0, goal});
    while (!open.empty()) {
        const int cell = open.top().second;
        open.pop();
        if (cell == start) break;
        ForNeighbours(cell, [&](int other, bool isDiagonal) {
            const float newLength = length[size_t(cell)] + (isDiagonal ? 1.414f : 1);
            if (newLength >= length[size_t(other)]) return;
            length[size_t(other)] = newLength;
            next[size_t(other)] = cell;
            open.push({newLength + (CellCentre(other) - CellCentre(start)).Length() / kCell, other});
        });
    }
    if (start != goal && next[size_t(start)] < 0) return {};

    // keep only the corners that straight lines cannot skip
    std::vector<Vec2> path;
    Vec2 corner = from, previous = CellCentre(start);
    for (int cell = next[size_t(start)]; cell >= 0; cell = next[size_t(cell)]) {
        const Vec2 point = cell == goal ? to : CellCentre(cell);
        if (!IsDirectPathFree(corner, point)) {
            corner = previous;
            path.push_back(corner);
        }
        previous = point;
    }
    path.push_back(to);
    return path;
}
