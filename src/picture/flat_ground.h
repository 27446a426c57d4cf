#pragma once
#include "map_plan.h"

// Returns everything flat on a map as SVG, in the layers that its theme defines. Also sets the plan's cliffLedges and
// cliffFeet.
std::string PaintFlatGround(MapPlan& plan);
