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

// Values by key in one file on the device. Each carries a sum of itself: what the disk has changed is noticed, however
// sensible it looks.
class KeyValueFile {
public:
    using Value = std::variant<std::monostate, int64_t, double, std::string>;  // nothing: the key is deleted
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

    // Reads all of it and keeps the file for this program alone. Throws Damaged, when `values` have got what can still
    // be read, or std::runtime_error with another reason.
    void Open(Values& values);
    bool IsOpen() const { return m_delete; }
    void Close();
    void Store(const std::vector<Entry>& entries);  // all or, when it throws, none
    void StoreAll(const Values& values);            // and nothing else
    void Flush();                                   // to the disk itself
    std::string RenameDamaged();                    // closes and renames it, unchanged; its new name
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
