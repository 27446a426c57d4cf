#include "key_value_file.h"

#include "engine/hash.h"

#include <sqlite3.h>

#include <ctime>
#include <filesystem>

// Throws Damaged if the file has to be replaced, and std::runtime_error for other problems such as a full disk.
static void ThrowOnError(sqlite3* database, int code) {
    if (code == SQLITE_OK || code == SQLITE_ROW || code == SQLITE_DONE) return;
    const std::string reason = database ? sqlite3_errmsg(database) : sqlite3_errstr(code);
    switch (code & 0xff) {
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
            throw std::runtime_error("another game is using this folder");
        case SQLITE_CANTOPEN:
        case SQLITE_FULL:
        case SQLITE_NOMEM:
        case SQLITE_PERM:
        case SQLITE_READONLY:
            throw std::runtime_error(reason);
        case SQLITE_IOERR:
            if (code != SQLITE_IOERR_SHORT_READ) throw std::runtime_error(reason);
            [[fallthrough]];
        default:  // damage causes many codes, even "no such column"
            throw KeyValueFile::Damaged(reason);
    }
}

// A hash of key, type and value.
static int64_t Checksum(std::string_view key, const KeyValueFile::Value& value) {
    uint64_t sum = Engine::HashBytes(key.data(), key.size());
    const auto add = [&](const void* bytes, size_t size) { sum = Engine::HashBytes(bytes, size, sum); };
    const auto type = static_cast<unsigned char>(value.index());
    add(&type, 1);
    if (const auto* number = std::get_if<int64_t>(&value)) add(number, sizeof *number);
    else if (const auto* fraction = std::get_if<double>(&value)) add(fraction, sizeof *fraction);
    else if (const auto* text = std::get_if<std::string>(&value)) add(text->data(), text->size());
    return int64_t(sum);
}

void KeyValueFile::Run(const char* commands) {
    ThrowOnError(m_database, sqlite3_exec(m_database, commands, nullptr, nullptr, nullptr));
}

void KeyValueFile::Open(Values& values) {
    Close();
    ThrowOnError(nullptr,
                 sqlite3_open_v2(m_path.c_str(), &m_database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr));
    sqlite3_extended_result_codes(m_database, 1);
    const auto prepare = [&](const char* sql) {
        sqlite3_stmt* statement = nullptr;
        ThrowOnError(m_database, sqlite3_prepare_v2(m_database, sql, -1, &statement, nullptr));
        return statement;
    };
    const auto text = [](sqlite3_stmt* row, int column) {
        const void* start = sqlite3_column_blob(row, column);
        return std::string(start ? static_cast<const char*>(start) : "", size_t(sqlite3_column_bytes(row, column)));
    };
    using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;
    const auto step = [&](const Statement& statement) {
        const int code = sqlite3_step(statement.get());
        ThrowOnError(m_database, code);
        return code == SQLITE_ROW;
    };
    Run("PRAGMA locking_mode = EXCLUSIVE");  // the lock ends with the process, even after a crash

    // Read everything before writing, so that a damaged file stays unchanged.
    const auto count = [&](const char* sql) {
        const Statement rows(prepare(sql), sqlite3_finalize);
        step(rows);
        return sqlite3_column_int(rows.get(), 0);
    };
    const bool isNew = count("SELECT count(*) FROM sqlite_master") == 0;
    bool hasChecksums = isNew;
    if (!isNew) {
        // Files of the first versions have no checksums.
        hasChecksums = count("SELECT count(*) FROM pragma_table_info('settings') WHERE name = 'sum'");
        std::string damagedKeys;
        const Statement all(
            prepare(hasChecksums ? "SELECT key, value, sum FROM settings" : "SELECT key, value FROM settings"),
            sqlite3_finalize);
        while (step(all)) {
            const std::string key = text(all.get(), 0);
            Value value;
            const int type = sqlite3_column_type(all.get(), 1);
            if (type == SQLITE_INTEGER) value = sqlite3_column_int64(all.get(), 1);
            else if (type == SQLITE_FLOAT) value = sqlite3_column_double(all.get(), 1);
            else value = text(all.get(), 1);
            const bool isIntact = !hasChecksums || sqlite3_column_type(all.get(), 2) == SQLITE_NULL ||
                                  sqlite3_column_int64(all.get(), 2) == Checksum(key, value);
            if (isIntact) values.insert_or_assign(key, std::move(value));
            else damagedKeys += " " + key;
        }
        const Statement check(prepare("PRAGMA quick_check"), sqlite3_finalize);
        step(check);
        if (const std::string verdict = text(check.get(), 0); verdict != "ok") throw Damaged(verdict);
        if (!damagedKeys.empty()) throw Damaged("changed values:" + damagedKeys);
        if (sqlite3_db_readonly(m_database, "main")) throw Damaged("it cannot be written");
    }
    Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN EXCLUSIVE;"
        "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value, sum) WITHOUT ROWID; COMMIT");
    if (!hasChecksums) Run("ALTER TABLE settings ADD COLUMN sum");
    m_set = prepare("REPLACE INTO settings VALUES (?, ?, ?)");
    m_delete = prepare("DELETE FROM settings WHERE key = ?");
    if (!hasChecksums) StoreAll(values);
}

void KeyValueFile::Close() {
    sqlite3_finalize(std::exchange(m_set, nullptr));
    sqlite3_finalize(std::exchange(m_delete, nullptr));
    sqlite3_close(std::exchange(m_database, nullptr));
}

std::string KeyValueFile::RenameDamaged() {
    sqlite3_db_config(m_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);  // leaves the damaged file unchanged
    Close();
    char timestamp[32];
    const time_t now = time(nullptr);
    std::strftime(timestamp, sizeof timestamp, "%Y%m%d-%H%M%S", std::localtime(&now));
    const std::string name = m_path + ".damaged-" + timestamp;
    std::string newPath = name;
    for (int number = 2; std::filesystem::exists(newPath); ++number) newPath = name + "-" + std::to_string(number);
    std::filesystem::rename(m_path, newPath);
    if (std::filesystem::exists(m_path + "-wal")) std::filesystem::rename(m_path + "-wal", newPath + "-wal");
    return newPath;
}

void KeyValueFile::Put(const std::string& key, const Value& value) {
    sqlite3_stmt* statement = std::holds_alternative<std::monostate>(value) ? m_delete : m_set;
    sqlite3_bind_text(statement, 1, key.data(), int(key.size()), SQLITE_STATIC);
    if (const auto* number = std::get_if<int64_t>(&value)) sqlite3_bind_int64(statement, 2, *number);
    else if (const auto* fraction = std::get_if<double>(&value)) sqlite3_bind_double(statement, 2, *fraction);
    else if (const auto* text = std::get_if<std::string>(&value))
        sqlite3_bind_text(statement, 2, text->data(), int(text->size()), SQLITE_STATIC);
    if (statement == m_set) sqlite3_bind_int64(statement, 3, Checksum(key, value));
    const int code = sqlite3_step(statement);
    sqlite3_reset(statement);
    ThrowOnError(m_database, code);
}

template<class Work>
void KeyValueFile::InTransaction(const Work& work) {
    Run("BEGIN");
    try {
        work();
        Run("COMMIT");
    } catch (...) {
        sqlite3_exec(m_database, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

void KeyValueFile::Store(const Values& changes) {
    InTransaction([&] {
        for (const auto& [key, value] : changes) Put(key, value);
    });
}

void KeyValueFile::StoreAll(const Values& values) {
    InTransaction([&] {
        Run("DELETE FROM settings");
        for (const auto& [key, value] : values) Put(key, value);
    });
}

void KeyValueFile::Flush() {
    if (m_database) sqlite3_wal_checkpoint_v2(m_database, nullptr, SQLITE_CHECKPOINT_FULL, nullptr, nullptr);
}
