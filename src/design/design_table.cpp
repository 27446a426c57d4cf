#include "design_table.h"

#include "game_tables.h"

static std::vector<const AnyTable*>& Tables() {
    static std::vector<const AnyTable*> tables;
    return tables;
}
const std::vector<const AnyTable*>& AnyTable::All() { return Tables(); }

AnyTable::AnyTable(std::string f) : file(std::move(f)), m_place(Tables().size()) { Tables().push_back(this); }

const DesignTables& AnyTable::Present() { return GameTables::Instance(); }

const std::shared_ptr<const void>& AnyTable::In(const DesignTables& tables) const {
    static const std::shared_ptr<const void> none;
    return m_place < tables.m_rows.size() ? tables.m_rows[m_place] : none;
}

void AnyTable::Put(DesignTables& tables, std::shared_ptr<const void> rows) const {
    tables.m_rows.resize(Tables().size());
    tables.m_rows[m_place] = std::move(rows);
}

void AnyTable::LogMissing(int row) const {
    Engine::LogError("[Tables] " + file + " has no row " + std::to_string(row));
}
