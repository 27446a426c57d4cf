#include "remote_config_manager.h"

#include "base/content_check.h"
#include "base/log.h"
#include "table.h"

RemoteConfigManager::RemoteConfigManager() {
    const Table table = Table::Open("RemoteConfig/defaults");
    for (const Row row : table) m_values[row.Need<std::string>("name")] = row.Need<int>("value");
    table.CheckColumns();
}

int RemoteConfigManager::GetIntValue(const std::string& name) const {
    const auto value = m_values.find(name);
    if (value != m_values.end()) return value->second;
    LogError("[RemoteConfig] There is no " + name);
    return 0;
}

static const ContentCheck defaults("remote configuration", [](ContentCheck::Faults& faults) {
    try {
        RemoteConfigManager();
    } catch (const TableError& error) {
        faults.Add(error.what());
    }
});
