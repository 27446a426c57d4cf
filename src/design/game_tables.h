#pragma once
#include "design_tables.h"

// What the game goes by. Each table is read by its own name, see DesignTable.
class GameTables : public DesignTables {
public:
    static GameTables& Instance();

    // All tables anew, with names in the current language. Throws a TableError and keeps the old ones when one of the
    // new is broken.
    void LoadDesignTables(const TextLookup& text);
};
