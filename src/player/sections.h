#pragma once
#include "section.h"

#include <memory>
#include <vector>

// Returns all sections in their constructed state.
std::vector<std::unique_ptr<Section>> MakeSections();
