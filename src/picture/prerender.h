#pragma once
#include <string>
#include <vector>

// Paints on the threads of Errands what will soon be seen, and keeps it on the disk: who finds a figure then reads it
// in a few milliseconds.
namespace Prerender {

void PaintFigures(const std::vector<std::string>& figures);
void PaintEffects();  // all that a battle may show

}  // namespace Prerender
