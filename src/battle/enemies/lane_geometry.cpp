#include "lane_geometry.h"

#include "base/random.h"
#include "base_enemy.h"

namespace LaneGeometry {

Vec3 PositionAhead(const Lane& lane, Vec3 from, int next, float distance, bool isFleeing) {
    for (int i = next; isFleeing ? i > 0 : i < int(lane.points.size()); i += isFleeing ? -1 : 1) {
        const Vec3 &point = lane.points[size_t(i)], segment = point - from;
        const float length = segment.Length();
        if (length > distance) return from + segment * (distance / length);
        distance -= length;
        from = point;
    }
    return from;
}

Vec3 PositionBetween(const Lane& lane, int current, float share, float spread) {
    const int last = int(lane.points.size()) - 1;
    const Vec3& from = lane.points[size_t(std::clamp(current, 0, last))];
    const Vec3& to = lane.points[size_t(std::clamp(current + 1, 0, last))];
    const float scattered = share + Random::Range(-spread, spread);
    return from + (to - from) * (std::abs(scattered) < 1 ? scattered : share);
}

int NextPoint(const Lane& lane, int current, const Vec3& position) {
    const int last = int(lane.points.size()) - 1;
    for (int i = std::clamp(current + 1, 1, last); i <= last; ++i) {
        const Vec3 ahead = lane.points[size_t(i)] - position,
                   along = lane.points[size_t(i)] - lane.points[size_t(i - 1)];
        if (Dot(ahead, along) > 0 || ahead.LengthSquared() == 0 || along.LengthSquared() == 0) return i;
    }
    return std::min(current + 1, last);
}

int NextPointNear(const Lane& lane, const Vec3& position) {
    int nearest = 1;
    float leastDistance = std::numeric_limits<float>::max();
    for (size_t i = 1; i < lane.points.size(); ++i) {
        const Vec3 &from = lane.points[i - 1], segment = lane.points[i] - from;
        const float squared = segment.LengthSquared();
        const float share = squared > 0 ? std::clamp(Dot(position - from, segment) / squared, 0.f, 1.f) : 0;
        const float distance = (position - from - segment * share).LengthSquared();
        if (distance > leastDistance) continue;  // on a tie take the later segment: its first point is already reached
        leastDistance = distance;
        nearest = int(i);
    }
    return nearest;
}

float Progress(const Lane& lane, int current, const Vec3& position) {
    if (lane.points.empty() || lane.length <= 0) return 0;
    current = std::clamp(current, 0, int(lane.points.size()) - 1);
    float behind = (position - lane.points[size_t(current)]).Length();
    for (size_t i = 1; i <= size_t(current); ++i) behind += (lane.points[i] - lane.points[i - 1]).Length();
    return behind / lane.length;
}

Vec3 OffsetToMiddle(const BaseEnemy& enemy, float distance) {
    if (!enemy.lane || enemy.lane->side == LANE::MID) return {};
    const std::vector<Vec3>& points = enemy.lane->points;
    const size_t next = std::clamp<size_t>(size_t(enemy.currentPoint) + 1, 1, points.size() - 1);
    const Vec2 segment = points[next] - points[next - 1];
    const float side = (enemy.lane->side == LANE::LEFT ? distance : -distance) / std::max(segment.Length(), 1e-5f);
    return {segment.y * side, -segment.x * side, -segment.x * side / 10};
}

Vec3 AreaOffsetToMiddle(const BaseEnemy& enemy, float radius) {
    constexpr float kMargin = 0.2f;
    return OffsetToMiddle(enemy, std::max(radius / 2 - kMargin, 0.f));
}

}  // namespace LaneGeometry
