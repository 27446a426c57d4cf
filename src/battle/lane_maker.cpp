#include "lane_maker.h"

#include "picture/map_layout.h"

namespace {

using Points = std::vector<Vec2>;
constexpr std::array<float, 3> kLaneOffsets{0, 0.48f, -0.48f};  // scene units to the right of the road's middle line
constexpr float kTurnDistance = 1.1f;     // from the crossing to where the turn onto the other road begins
constexpr float kCurveTolerance = 0.02f;  // how far a simplified lane may be from the original

// Appends the points after `from`, up to `to`, that the line's shape needs (Douglas-Peucker). Fewer points mean fewer
// turns for units.
void SimplifyLine(const Points& line, size_t from, size_t to, Points& result) {
    size_t farthest = from;
    float maxDistance = kCurveTolerance;
    for (size_t i = from + 1; i < to; ++i)
        if (const float distance = LaneMaker::DistanceToSegment(line[i], line[from], line[to]);
            distance > maxDistance) {
            maxDistance = distance;
            farthest = i;
        }
    if (farthest == from) return result.push_back(line[to]);
    SimplifyLine(line, from, farthest, result);
    SimplifyLine(line, farthest, to, result);
}

// Shifts a line to the right. Omits points that would lead backwards, as on the inside of a tight bend.
Points OffsetLine(const Points& middle, float right) {
    Points lane;
    for (size_t i = 0; i < middle.size(); ++i) {
        const Vec2 direction = middle[std::min(i + 1, middle.size() - 1)] - middle[i > 0 ? i - 1 : 0];
        const Vec2 point = middle[i] + Vec2{direction.y, -direction.x} * (right / std::max(direction.Length(), 1e-6f));
        if (lane.empty() || Dot(point - lane.back(), direction) > 0) lane.push_back(point);
    }
    return lane;
}

// Removes points at which a unit would turn by more than 90 degrees.
void RemoveSharpTurns(Points& line) {
    for (size_t i = 1; i + 1 < line.size();) {
        if (Dot(line[i] - line[i - 1], line[i + 1] - line[i]) >= 0) {
            ++i;
        } else {
            line.erase(line.begin() + ptrdiff_t(i));
            i = std::max<size_t>(i - 1, 1);
        }
    }
}

}  // namespace

float LaneMaker::DistanceToSegment(Vec2 point, Vec2 from, Vec2 to) {
    const Vec2 segment = to - from, offset = point - from;
    const float fraction = std::clamp(Dot(offset, segment) / std::max(segment.LengthSquared(), 1e-9f), 0.0f, 1.0f);
    return (offset - segment * fraction).Length();
}

// Returns the road's middle line, continued along the road that it joins, with a curve between the two.
std::vector<Vec2> LaneMaker::MiddleLine(size_t road) const {
    Points line = m_map.roads[road];
    const int joined = m_map.joinedRoads[road];
    if (joined < 0 || size_t(joined) >= road) return line;
    const Points other = MiddleLine(size_t(joined));
    const Vec2 crossing = line.back();
    const auto nearest =
        std::ranges::min_element(other, {}, [&](Vec2 point) { return (point - crossing).LengthSquared(); });
    while (line.size() > 2 && (line.back() - crossing).Length() < kTurnDistance) line.pop_back();
    auto next = nearest;
    while (next + 1 != other.end() && (*next - crossing).Length() < kTurnDistance) ++next;
    const Vec2 from = line.back(), to = *next;
    for (float t = 0.1f; t < 0.95f; t += 0.1f)
        line.push_back(from * ((1 - t) * (1 - t)) + crossing * (2 * t * (1 - t)) + to * (t * t));
    line.insert(line.end(), next, other.end());
    return line;
}

std::vector<GateLanes> LaneMaker::MakeLanes() const {
    std::vector<GateLanes> gates(m_map.roads.size());
    for (size_t road = 0; road < gates.size(); ++road) {
        const Points middle = MiddleLine(road);
        for (size_t lane = 0; lane < kLaneOffsets.size(); ++lane) {
            const Points line = OffsetLine(middle, kLaneOffsets[lane]);
            Points simplified{line.front()};
            SimplifyLine(line, 0, line.size() - 1, simplified);
            RemoveSharpTurns(simplified);
            for (Vec2 point : simplified) gates[road].lanes[lane]->AddPoint(point);
        }
    }
    return gates;
}
