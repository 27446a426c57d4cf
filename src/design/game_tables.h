#pragma once
#include "design_tables.h"

// The design tables that the game currently uses. DesignTable gives access to their rows.
class GameTables : public DesignTables {
public:
    static GameTables& Instance();

    // Reloads all tables, with names in the current language. If a table has a fault, throws a TableError and keeps the
    // old tables.
    void LoadDesignTables(const TextLookup& text);
};
