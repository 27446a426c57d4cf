#pragma once
#include "readers.h"

// Base class of all design tables. DesignTables loads every instance.
class AnyTable {
public:
    AnyTable(const AnyTable&) = delete;
    static const std::vector<const AnyTable*>& All();

    const std::string file;  // relative to content/tables, without ".csv": "EventDataLoader/halloween_shop"
    virtual void Load(DesignTables& tables) const = 0;
    virtual Rows<DesignRow> AnyRows() const = 0;

protected:
    explicit AnyTable(std::string path);
    ~AnyTable() = default;
    static const DesignTables& Current();  // the tables that the game uses
    const std::shared_ptr<const void>& RowsIn(const DesignTables& tables) const;
    void SetRows(DesignTables& tables, std::shared_ptr<const void> rows) const;
    void LogMissing(int row) const;

private:
    const size_t m_index;
};

// A design table with rows of type T. Declare it as a static object in the feature that uses it. It is then loaded and
// checked together with all others.
//     static const DesignTable<QuestItemData> quests("EventDataLoader/_voveRozorazeQuest");
//     static const DesignTable passes("EventDataLoader/great_war_battle_pass", EachLine<ShopItemData>());
//     for (const auto& quest : quests) ...
//     passes[0]->price
// References to the list of rows become invalid when the tables are reloaded. A shared_ptr to a row stays valid.
template<class T>
class DesignTable final : public AnyTable {
public:
    explicit DesignTable(std::string path) : DesignTable(std::move(path), ItemsById<T>()) {}
    // Loading throws if there are fewer than `minRows` rows. With 0, the file may be missing. `read` may create rows of
    // a class derived from T.
    template<std::derived_from<T> Derived>
    DesignTable(std::string path, TableReader<Derived> read, size_t minRows = 1)
        : AnyTable(std::move(path)), m_load([=](const std::string& name) {
              const Rows<Derived> rows =
                  minRows > 0 || Table::Exists(name) ? ReadChecked(name, read, minRows) : Rows<Derived>();
              return Rows<T>(rows.begin(), rows.end());
          }) {}
    // For a table of several files. If `read` is null, a function of loaders.h sets the rows.
    DesignTable(std::string folder, FolderReader<T> read) : AnyTable(std::move(folder)), m_load(std::move(read)) {}

    const Rows<T>& All() const { return RowsIn(Current()); }
    auto begin() const { return All().begin(); }
    auto end() const { return All().end(); }
    int Size() const { return int(All().size()); }
    // Logs a missing row and returns null.
    std::shared_ptr<const T> operator[](int row) const {
        if (row >= 0 && row < Size()) return All()[size_t(row)];
        LogMissing(row);
        return nullptr;
    }

    const Rows<T>& RowsIn(const DesignTables& tables) const {  // for tables that are not the current ones
        static const Rows<T> none;
        const auto& rows = AnyTable::RowsIn(tables);
        return rows ? *static_cast<const Rows<T>*>(rows.get()) : none;
    }
    // For loaders: sets `field` to a row, or to null if the row has another class. Ignores a missing row.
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
