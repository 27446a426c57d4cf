#include "way_point.h"

#include "battle/on_ground.h"

void WayPoint::AddPoint(Vec2 point) {
    points.push_back(OnGround(point));
    if (points.size() > 1) length += (points.back() - points[points.size() - 2]).Length();
}

Vec3 WayPoint::GetPositionByPercent(float percent) const {
    float remaining = length * percent;
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec3 way = points[i] - points[i - 1];
        const float part = way.Length();
        if (remaining < part) return points[i - 1] + way * (std::max(remaining, 0.0f) / part);
        remaining -= part;
    }
    return points.back();
}

Path::Path() {
    for (int lane = 0; lane < 3; ++lane) {
        wayPoint[size_t(lane)] = std::make_shared<WayPoint>();
        wayPoint[size_t(lane)]->myLane = LANE(lane);
    }
}
