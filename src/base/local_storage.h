#pragma once
#include "engine/event.h"
#include "key_value_file.h"

#include <memory>

// What the game keeps on the device: texts, numbers and documents by key, in one file. All of it is also held in
// memory, so reading costs nothing. What a Set or Write has returned from is there at the next start, whenever the
// process ends; only a device that loses its power can take back what came after the last Flush. A second file holds
// the same: damage to one of them costs nothing.
class LocalStorage {
public:
    // Without a folder nothing is kept: for tests. Throws std::runtime_error, with a reason for the player, when
    // the folder cannot be used or another game is using it.
    explicit LocalStorage(const std::string& folder = "");
    ~LocalStorage();
    LocalStorage(const LocalStorage&) = delete;
    static LocalStorage& Get();  // the newest; one that keeps nothing when the program has made none

    // A key that is missing, or holds another kind of value, reads as the default.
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

    // Several at once: after a crash either all of them are there or none. False, and a line in the log, when the
    // device refused; memory holds the new values all the same and the next write tries again.
    using Value = KeyValueFile::Value;
    using Entry = KeyValueFile::Entry;
    bool Write(std::vector<Entry> entries);
    // Until its end all writes are gathered, and then stored as one.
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
    static inline Engine::Event<> WriteFailed;  // by the device; once, until it takes something again
    bool HasWriteFailed() const { return m_hasWriteFailed; }
    void Flush();  // to the disk itself

    std::vector<std::string> KeysWithPrefix(std::string_view prefix) const;
    const std::string& DamagedFile() const { return m_damagedFile; }  // where a damaged file went in this run

private:
    const Value* Find(std::string_view key) const;
    void Open();
    template<class Work>
    void TryOnCopy(const Work& work);
    KeyValueFile::Values m_values;
    std::vector<Entry> m_unwritten;  // being gathered, or refused by the device
    int m_transactionDepth = 0;
    bool m_hasWriteFailed = false;
    std::unique_ptr<KeyValueFile> m_file, m_copy;
    std::string m_damagedFile;
    static inline LocalStorage* s_current = nullptr;
};
