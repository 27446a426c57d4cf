#include "lane.h"

#include "battle/ground_position.h"

void Lane::AddPoint(Vec2 point) {
    points.push_back(GroundPosition(point));
    if (points.size() > 1) length += (points.back() - points[points.size() - 2]).Length();
}

Vec3 Lane::PositionAt(float percent) const {
    float remaining = length * percent;
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec3 way = points[i] - points[i - 1];
        const float part = way.Length();
        if (remaining < part) return points[i - 1] + way * (std::max(remaining, 0.0f) / part);
        remaining -= part;
    }
    return points.back();
}

GateLanes::GateLanes() {
    for (int lane = 0; lane < 3; ++lane) {
        lanes[size_t(lane)] = std::make_shared<Lane>();
        lanes[size_t(lane)]->side = LANE(lane);
    }
}
