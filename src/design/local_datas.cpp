#include "local_datas.h"

#include "engine/log.h"

const Rows<DesignRow>* LocalDatas::Find(LocalDataType type) const {
    const auto found = m_tables.find(type);
    if (found != m_tables.end()) return &found->second;
    Engine::LogError("[LocalData] Local data null: " + NameOf(type));
    return nullptr;
}

const std::shared_ptr<const DesignRow>* LocalDatas::Find(LocalDataType type, int index) const {
    const Rows<DesignRow>* table = Find(type);
    if (!table) return nullptr;
    if (index >= 0 && size_t(index) < table->size()) return &(*table)[size_t(index)];
    Engine::LogError("[LocalData] Data null:" + NameOf(type) + " index: " + std::to_string(index));
    return nullptr;
}

int LocalDatas::RowCount(LocalDataType type) const {
    const Rows<DesignRow>* table = Find(type);
    return table ? int(table->size()) : 0;
}

void LocalDatas::LogWrongClass(LocalDataType type, int index) {
    Engine::LogError("[CastType] Cast type exception: " + NameOf(type) + " index current: " + std::to_string(index));
}
