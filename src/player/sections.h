#pragma once
#include "section.h"

#include <memory>
#include <vector>

// Everything that is saved, as of a player who has done nothing yet.
std::vector<std::unique_ptr<Section>> MakeSections();
