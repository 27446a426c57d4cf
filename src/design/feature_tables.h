#pragma once
#include "table_list.h"

// The tables of a feature, which only it reads. It names them in a source file of its own; without the feature they
// are gone, too:
//     static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
//         using enum LocalDataType;
//         return {{HALLOWEEN_SHOP, "halloween_shop", Items<SaleBundleItemData>()}};
//     });
class FeatureTables {
public:
    FeatureTables(const char* folder, std::vector<TableEntry> (*entries)()) : m_folder(folder), m_entries(entries) {
        All().push_back(*this);
    }
    void operator()(DesignTables& tables) const { LoadTables(tables, m_folder, m_entries()); }
    static std::vector<FeatureTables>& All() {
        static std::vector<FeatureTables> all;
        return all;
    }

private:
    const char* m_folder;
    std::vector<TableEntry> (*m_entries)();
};
