#include "base_data.h"

#include "base/launch.h"
#include "base/start_step.h"

BaseData& BaseData::Instance() {
    static BaseData data;
    return data;
}

void BaseData::LoadDesignTables(const TextOfKey& text) { static_cast<DesignTables&>(*this) = DesignTables::Load(text); }

static const StartStep tables(10, "tables", [] {
    BaseData::Instance().LoadDesignTables([](const std::string& key) { return Ui::Get().texts.Get(key); });
});
