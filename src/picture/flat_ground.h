#pragma once
#include "map_plan.h"

// Returns a map's ground as SVG: woods, roads, waters and cliffs, in the layers that its theme defines. Also sets the
// plan's cliffLedges and cliffFeet.
std::string PaintFlatGround(MapPlan& plan);
