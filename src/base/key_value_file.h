#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

// An SQLite file of keys and values. A checksum for each value detects damage that SQLite does not notice.
class KeyValueFile {
public:
    using Value = std::variant<std::monostate, int64_t, double, std::string>;  // monostate deletes the key
    struct Entry {
        std::string key;
        Value value;
    };
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    using Values = std::unordered_map<std::string, Value, Hash, std::equal_to<>>;
    struct Damaged : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    explicit KeyValueFile(std::string path) : m_path(std::move(path)) {}
    ~KeyValueFile() { Close(); }
    KeyValueFile(const KeyValueFile&) = delete;

    // Locks the file for this process and reads all values. Throws Damaged for a damaged file; `values` then hold what
    // is still readable. Throws std::runtime_error for other problems.
    void Open(Values& values);
    bool IsOpen() const { return m_delete; }  // Open prepares this statement last
    void Close();
    void Store(const Values& changes);    // in one transaction; nothing is stored if it throws
    void StoreAll(const Values& values);  // replaces the whole content
    void Flush();                         // writes everything to the disk
    std::string RenameDamaged();          // closes the file; returns its new path
    const std::string& Path() const { return m_path; }

private:
    void Run(const char* commands);
    void Put(const std::string& key, const Value& value);
    template<class Work>
    void InTransaction(const Work& work);

    const std::string m_path;
    sqlite3* m_database = nullptr;
    sqlite3_stmt *m_set = nullptr, *m_delete = nullptr;
};
