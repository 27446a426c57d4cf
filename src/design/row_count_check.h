#pragma once
#include "base/content_check.h"
#include "design_table.h"

// Reports tables that do not have a row for each row of another table, such as a pass that lacks the gift of one level.
// Declare it below the tables, in the same file:
//     static const RowCountCheck passGifts(levels, {freeGifts, paidGifts});
class RowCountCheck : ContentCheck {
public:
    struct Counted {
        template<class T>
        Counted(const DesignTable<T>& table)
            : file(table.file), count([&table](const DesignTables& all) { return table.RowsIn(all).size(); }) {}
        std::string file;
        std::function<size_t(const DesignTables&)> count;
    };
    RowCountCheck(const Counted& model, const std::vector<Counted>& others);
};
