#pragma once
#include <string>
#include <vector>

// Rasterises figures into the picture cache, as background jobs, so that they load in a few milliseconds when first
// shown.
namespace Prerender {

void PaintFigures(const std::vector<std::string>& figures, float size = 1);
void PaintEffects();  // all effects of effects.xml

}  // namespace Prerender
