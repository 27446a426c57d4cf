#pragma once
#include "battle/lane.h"

class BaseEnemy;

// Calculates positions on a lane. Points are given and returned as indices into Lane::points.
namespace LaneGeometry {

// The position that an enemy at `from` will have after walking `distance`, at most the lane's end. `next` is the first
// point on its way. A fleeing enemy walks backwards, at most to the lane's second point.
Vec3 PositionAhead(const Lane& lane, Vec3 from, int next, float distance, bool isFleeing);
// The position at a share of the way from the point `current` to the one after it, plus or minus a random `spread`.
Vec3 PositionBetween(const Lane& lane, int current, float share, float spread);
// The point at which the segment nearest to a position ends.
int NextPointNear(const Lane& lane, const Vec3& position);
// The first point after `current` that lies ahead of a position near the lane.
int NextPoint(const Lane& lane, int current, const Vec3& position);
// The share of the lane that lies behind a position, 0 to 1.
float Progress(const Lane& lane, int current, const Vec3& position);
// The offset from an enemy on an outer lane towards the middle lane, where an area attack hits more enemies.
Vec3 OffsetToMiddle(const BaseEnemy& enemy, float distance);
Vec3 AreaOffsetToMiddle(const BaseEnemy& enemy, float radius);  // the area still covers the enemy

}  // namespace LaneGeometry
