#pragma once
#include "readers.h"

// One of the design tables, whatever its rows are. DesignTables reads them all.
class AnyTable {
public:
    AnyTable(const AnyTable&) = delete;
    static const std::vector<const AnyTable*>& All();

    const std::string file;  // "EventDataLoader/halloween_shop": without folder and ending
    virtual void Load(DesignTables& tables) const = 0;
    virtual Rows<DesignRow> AnyRows() const = 0;

protected:
    explicit AnyTable(std::string f);
    ~AnyTable() = default;
    static const DesignTables& Current();  // those that the game goes by
    const std::shared_ptr<const void>& RowsIn(const DesignTables& tables) const;
    void SetRows(DesignTables& tables, std::shared_ptr<const void> rows) const;
    void LogMissing(int row) const;

private:
    const size_t m_index;
};

// A design table with its rows. Whoever reads it declares it, a feature in its own folder: so it is loaded and checked
// with all others.
//     static const DesignTable<QuestItemData> quests("EventDataLoader/_voveRozorazeQuest");
//     static const DesignTable passes("EventDataLoader/great_war_battle_pass", Each<ShopItemData>());
//     for (const auto& quest : quests) ...
//     passes[0]->price
// The list is there until the tables are read anew, in another language; who keeps a row keeps it for longer.
template<class T>
class DesignTable final : public AnyTable {
public:
    explicit DesignTable(std::string f) : DesignTable(std::move(f), ItemsById<T>()) {}
    // `least`: rows of the file; without any there need not be one. Its rows may be read as something more than a T.
    template<std::derived_from<T> Derived>
    DesignTable(std::string f, TableReader<Derived> read, size_t minRows = 1)
        : AnyTable(std::move(f)), m_load([=](const std::string& name) {
              const Rows<Derived> rows =
                  minRows > 0 || Table::Exists(name) ? ReadChecked(name, read, minRows) : Rows<Derived>();
              return Rows<T>(rows.begin(), rows.end());
          }) {}
    // Of several files. Without `read` a loader puts the rows in, see loaders.h.
    DesignTable(std::string folder, FolderReader<T> read) : AnyTable(std::move(folder)), m_load(std::move(read)) {}

    const Rows<T>& All() const { return RowsIn(Current()); }
    auto begin() const { return All().begin(); }
    auto end() const { return All().end(); }
    int Size() const { return int(All().size()); }
    // None, and a line in the log, when there is no such row.
    std::shared_ptr<const T> operator[](int row) const {
        if (row >= 0 && row < Size()) return All()[size_t(row)];
        LogMissing(row);
        return nullptr;
    }

    const Rows<T>& RowsIn(const DesignTables& tables) const {  // other tables than the present ones
        static const Rows<T> none;
        const auto& rows = AnyTable::RowsIn(tables);
        return rows ? *static_cast<const Rows<T>*>(rows.get()) : none;
    }
    // A row of tables that are being loaded, as what it is; if its file is broken the field stays.
    template<class Derived>
    void Read(const DesignTables& tables, int row, std::shared_ptr<const Derived>& field) const {
        const Rows<T>& rows = RowsIn(tables);
        if (size_t(row) < rows.size()) field = std::dynamic_pointer_cast<const Derived>(rows[size_t(row)]);
    }
    void SetRows(DesignTables& tables, Rows<T> rows) const {
        AnyTable::SetRows(tables, std::make_shared<const Rows<T>>(std::move(rows)));
    }
    void Load(DesignTables& tables) const override {
        if (m_load) SetRows(tables, m_load(file));
    }
    Rows<DesignRow> AnyRows() const override { return {begin(), end()}; }

private:
    const FolderReader<T> m_load;
};
template<class T>
DesignTable(const char*, TableReader<T>, size_t = 1) -> DesignTable<T>;
template<class T>
DesignTable(const char*, FolderReader<T>) -> DesignTable<T>;
