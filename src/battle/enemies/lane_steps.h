#pragma once
#include "battle/lane.h"

class BaseEnemy;

// Where on a lane somebody is who has walked, or is put down, there.
namespace LaneSteps {

// After this way along the lane, from a place on the way to the point `next`; at most the lane's end.
Vec3 PositionAhead(const Lane& lane, Vec3 from, int next, float distance);
// This share of the way from the point `current` to the one after it, give or take the spread.
Vec3 PositionBetween(const Lane& lane, int current, float share, float spread);
// The point at the end of that part of the lane which is nearest to this place.
int NextPointNear(const Lane& lane, const Vec3& position);
// The first point that still lies ahead of somebody who stands near the lane.
int NextPoint(const Lane& lane, int current, const Vec3& position);
// How much of the lane lies behind, 0 to 1.
float Progress(const Lane& lane, int current, const Vec3& position);
// From somebody on an outer lane so far to the side of the middle one: a blow there meets more who walk with him.
Vec3 OffsetToMiddle(const BaseEnemy& enemy, float distance = 0.4f);

}  // namespace LaneSteps
