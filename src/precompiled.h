#pragma once
// Headers that nearly every file of the game needs. A change here recompiles everything. The JSON library is left out,
// since it adds 1.5 seconds to each file: include it only where documents are read or written.
#include "engine/engine.h"
#include "ui/ui.h"

#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>
