#include "lane.h"

#include "battle/ground_position.h"

void Lane::AddPoint(Vec2 point) {
    points.push_back(GroundPosition(point));
    if (points.size() > 1) length += (points.back() - points[points.size() - 2]).Length();
}

Vec3 Lane::PositionAt(float fraction) const {
    float remaining = length * fraction;
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec3 segment = points[i] - points[i - 1];
        const float segmentLength = segment.Length();
        if (remaining < segmentLength) return points[i - 1] + segment * (std::max(remaining, 0.0f) / segmentLength);
        remaining -= segmentLength;
    }
    return points.back();
}

GateLanes::GateLanes() {
    for (int lane = 0; lane < 3; ++lane) {
        lanes[size_t(lane)] = std::make_shared<Lane>();
        lanes[size_t(lane)]->side = LANE(lane);
    }
}
