#pragma once
#include "design/rows.h"

// The wave tables of a map, of which the game plays one: by their names, for they are read when a battle begins.
class MapData : public DesignRow {
public:
    std::vector<std::string> mapVariants;
    const std::string& GetVariant(int index) const {
        return mapVariants[index >= 0 && size_t(index) < mapVariants.size() ? size_t(index) : 0];
    }
};
