#pragma once
#include "map_plan.h"

// Everything flat on a map as one SVG text, by the layers of its theme. It also finds the ledges and feet of cliffs.
std::string PaintFlatGround(MapPlan& plan);
