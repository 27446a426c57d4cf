#pragma once
// What nearly every file of the game includes. A change here compiles all of it anew. The JSON library stays out: it
// would cost each file a second and a half; only files that read or write documents include it.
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
