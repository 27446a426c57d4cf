#pragma once
#include "engine/event.h"
#include "key_value_file.h"

#include <memory>

// Stores texts, numbers and documents by key on the device. Reads come from memory. Outside a Transaction, a value
// survives a crash of the process as soon as Set or Write has returned. A power failure can undo writes after the last
// Flush. A second file holds the same values, in case one is damaged.
class LocalStorage {
public:
    // Without a folder, values are only kept in memory, for tests. Throws std::runtime_error, with a reason for the
    // player, if the folder cannot be used or another running game uses it.
    explicit LocalStorage(const std::string& folder = "");
    ~LocalStorage();
    LocalStorage(const LocalStorage&) = delete;
    static LocalStorage& Get();  // the latest instance; by default one in memory

    // These return `fallback` if the key is missing or has a value of another type.
    std::string GetString(std::string_view key, std::string_view fallback = "") const;
    int GetInt(std::string_view key, int fallback = 0) const;
    int64_t GetLong(std::string_view key, int64_t fallback = 0) const;
    float GetFloat(std::string_view key, float fallback = 0) const;
    bool Has(std::string_view key) const;

    void SetString(std::string_view key, std::string_view value);
    void SetLong(std::string_view key, int64_t value);
    void SetInt(std::string_view key, int value) { SetLong(key, value); }
    void SetFloat(std::string_view key, float value);
    void Delete(std::string_view key);

    // Writes several values atomically. If the disk write fails, logs the reason and returns false. The new values then
    // stay in memory, and the next write tries to store them again.
    using Value = KeyValueFile::Value;
    using Entry = KeyValueFile::Entry;
    bool Write(std::vector<Entry> entries);
    // Collects all writes during its lifetime and stores them atomically at its end.
    class Transaction {
    public:
        Transaction() : m_storage(Get()) { ++m_storage.m_transactionDepth; }
        ~Transaction() {
            if (--m_storage.m_transactionDepth == 0 && !m_storage.m_unwritten.empty()) m_storage.Write({});
        }
        Transaction(const Transaction&) = delete;

    private:
        LocalStorage& m_storage;
    };
    static inline Engine::Event<> WriteFailed;  // raised for the first of several failures in a row
    bool HasWriteFailed() const { return m_hasWriteFailed; }
    void Flush();  // writes everything to the disk
    // Whether values exist only in memory: during a Transaction, or after a failed write.
    bool HasUnwritten() const { return !m_unwritten.empty(); }

    std::vector<std::string> KeysWithPrefix(std::string_view prefix) const;
    const std::string& DamagedFile() const { return m_damagedFile; }  // where a damaged file was moved; empty if none

private:
    const Value* Find(std::string_view key) const;
    void Open();
    template<class Work>
    void TryOnCopy(const Work& work);
    KeyValueFile::Values m_values;
    KeyValueFile::Values m_unwritten;  // collected by a transaction, or left after a failed write
    int m_transactionDepth = 0;
    bool m_hasWriteFailed = false;
    std::unique_ptr<KeyValueFile> m_file, m_copy;
    std::string m_damagedFile;
    static inline LocalStorage* s_current = nullptr;
};
