#pragma once
#include "design/rows.h"

// The names of a map's alternative wave tables. A battle uses one of them and reads it when it begins.
class MapData : public DesignRow {
public:
    std::vector<std::string> mapVariants;
    const std::string& GetVariant(int index) const {
        return mapVariants[index >= 0 && size_t(index) < mapVariants.size() ? size_t(index) : 0];
    }
};
