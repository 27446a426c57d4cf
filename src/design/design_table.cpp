#include "design_table.h"

#include "game_tables.h"

static std::vector<const AnyTable*>& Tables() {
    static std::vector<const AnyTable*> tables;
    return tables;
}
const std::vector<const AnyTable*>& AnyTable::All() { return Tables(); }

AnyTable::AnyTable(std::string path) : file(std::move(path)), m_index(Tables().size()) { Tables().push_back(this); }

const DesignTables& AnyTable::Current() { return GameTables::Instance(); }

const std::shared_ptr<const void>& AnyTable::RowsIn(const DesignTables& tables) const {
    static const std::shared_ptr<const void> none;
    return m_index < tables.m_rows.size() ? tables.m_rows[m_index] : none;
}

void AnyTable::SetRows(DesignTables& tables, std::shared_ptr<const void> rows) const {
    tables.m_rows.resize(Tables().size());
    tables.m_rows[m_index] = std::move(rows);
}

void AnyTable::LogMissing(int row) const {
    Engine::LogError("[Tables] " + file + " has no row " + std::to_string(row));
}
