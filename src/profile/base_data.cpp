#include "base_data.h"

BaseData& BaseData::Instance() {
    static BaseData data;
    return data;
}

void BaseData::LoadDesignTables(const TextOfKey& text) { static_cast<DesignTables&>(*this) = DesignTables::Load(text); }
