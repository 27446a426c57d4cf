#include "settings.h"

#include <sqlite3.h>

#include <ctime>
#include <filesystem>
#include <limits>

struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// SQLite's answer as an exception, told apart by what can be done about it.
static void Check(sqlite3* database, int code) {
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
        default:  // damage has many faces: even the name of a column can be another one
            throw Damaged(reason);
    }
}

Settings::Settings(const std::string& folder) {
    if (!folder.empty()) {
        std::error_code error;
        std::filesystem::create_directories(folder, error);  // what is wrong is said by opening the file
        m_file = std::filesystem::path(folder) / "settings.db";
        try {
            try {
                Open();
            } catch (const Damaged& damage) {
                PutAside();
                LogError("[Settings] " + m_file + " is damaged (" + damage.what() + "); it was put aside as " +
                         m_setAside);
            }
        } catch (const std::exception& reason) {
            Close();
            throw std::runtime_error(m_file + ": " + reason.what());
        }
    }
    s_current = this;
}

Settings::~Settings() {
    Close();
    if (s_current == this) s_current = nullptr;
}

Settings& Settings::Get() {
    if (s_current) return *s_current;
    static Settings forgetful;
    return *(s_current = &forgetful);
}

void Settings::Open() {
    Check(nullptr, sqlite3_open_v2(m_file.c_str(), &m_database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr));
    sqlite3_extended_result_codes(m_database, 1);
    const auto run = [&](const char* sql) {
        Check(m_database, sqlite3_exec(m_database, sql, nullptr, nullptr, nullptr));
    };
    const auto prepare = [&](const char* sql) {
        sqlite3_stmt* statement = nullptr;
        Check(m_database, sqlite3_prepare_v2(m_database, sql, -1, &statement, nullptr));
        return statement;
    };
    const auto text = [](sqlite3_stmt* row, int column) {
        const void* start = sqlite3_column_blob(row, column);
        return std::string(start ? static_cast<const char*>(start) : "", size_t(sqlite3_column_bytes(row, column)));
    };
    const auto step = [&](sqlite3_stmt* statement) {
        const int code = sqlite3_step(statement);
        Check(m_database, code);
        return code == SQLITE_ROW;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;
    run("PRAGMA locking_mode = EXCLUSIVE");  // until the process ends, however it ends

    // Nothing is written before all has been read: a damaged file stays as it is.
    const Statement tables(prepare("SELECT count(*) FROM sqlite_master"), sqlite3_finalize);
    step(tables.get());
    const bool isNew = sqlite3_column_int(tables.get(), 0) == 0;
    sqlite3_reset(tables.get());
    if (!isNew) {
        const Statement all(prepare("SELECT key, value FROM settings"), sqlite3_finalize);
        while (step(all.get())) {
            Value& value = m_values[text(all.get(), 0)];
            const int type = sqlite3_column_type(all.get(), 1);
            if (type == SQLITE_INTEGER) value = sqlite3_column_int64(all.get(), 1);
            else if (type == SQLITE_FLOAT) value = sqlite3_column_double(all.get(), 1);
            else value = text(all.get(), 1);
        }
        const Statement check(prepare("PRAGMA quick_check"), sqlite3_finalize);
        step(check.get());
        if (const std::string verdict = text(check.get(), 0); verdict != "ok") throw Damaged(verdict);
        if (sqlite3_db_readonly(m_database, "main")) throw Damaged("it cannot be written");
    }
    run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN EXCLUSIVE;"
        "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID; COMMIT");
    m_set = prepare("REPLACE INTO settings VALUES (?, ?)");
    m_delete = prepare("DELETE FROM settings WHERE key = ?");
}

void Settings::Close() {
    sqlite3_finalize(std::exchange(m_set, nullptr));
    sqlite3_finalize(std::exchange(m_delete, nullptr));
    sqlite3_close(std::exchange(m_database, nullptr));
}

void Settings::PutAside() {
    sqlite3_db_config(m_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);  // the file stays as it is
    Close();
    char moment[32];
    const time_t now = time(nullptr);
    std::strftime(moment, sizeof moment, "%Y%m%d-%H%M%S", std::localtime(&now));
    const std::string name = m_file + ".damaged-" + moment;
    m_setAside = name;
    for (int number = 2; std::filesystem::exists(m_setAside); ++number)
        m_setAside = name + "-" + std::to_string(number);
    std::filesystem::rename(m_file, m_setAside);
    if (std::filesystem::exists(m_file + "-wal")) std::filesystem::rename(m_file + "-wal", m_setAside + "-wal");

    std::vector<Entry> readable;
    for (const auto& [key, value] : m_values) readable.push_back({key, value});
    Open();
    Store(readable);
}

void Settings::Store(const std::vector<Entry>& entries) {
    const auto run = [&](const char* sql) {
        Check(m_database, sqlite3_exec(m_database, sql, nullptr, nullptr, nullptr));
    };
    run("BEGIN");
    try {
        for (const auto& [key, value] : entries) {
            sqlite3_stmt* statement = std::holds_alternative<std::monostate>(value) ? m_delete : m_set;
            sqlite3_bind_text(statement, 1, key.data(), int(key.size()), SQLITE_STATIC);
            if (const auto* number = std::get_if<int64_t>(&value)) sqlite3_bind_int64(statement, 2, *number);
            else if (const auto* fraction = std::get_if<double>(&value)) sqlite3_bind_double(statement, 2, *fraction);
            else if (const auto* text = std::get_if<std::string>(&value))
                sqlite3_bind_text(statement, 2, text->data(), int(text->size()), SQLITE_STATIC);
            const int code = sqlite3_step(statement);
            sqlite3_reset(statement);
            Check(m_database, code);
        }
        run("COMMIT");
    } catch (...) {
        sqlite3_exec(m_database, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

bool Settings::Write(std::vector<Entry> entries) {
    for (const auto& [key, value] : entries)
        if (std::holds_alternative<std::monostate>(value)) m_values.erase(key);
        else m_values.insert_or_assign(key, value);
    if (m_file.empty()) return true;
    m_unwritten.insert(m_unwritten.end(), std::make_move_iterator(entries.begin()),
                       std::make_move_iterator(entries.end()));
    try {
        try {
            if (!m_database) Open();
            Store(m_unwritten);
        } catch (const Damaged&) {
            PutAside();
        }
        m_unwritten.clear();
        m_isRefused = false;
        return true;
    } catch (const std::exception& error) {
        LogError("[Settings] not stored: " + std::string(error.what()));
        if (!std::exchange(m_isRefused, true)) Refused.RaiseGuarded();
        return false;
    }
}

void Settings::Flush() {
    if (!m_unwritten.empty()) Write({});
    if (m_database) sqlite3_wal_checkpoint_v2(m_database, nullptr, SQLITE_CHECKPOINT_FULL, nullptr, nullptr);
}

const Settings::Value* Settings::Find(std::string_view key) const {
    const auto found = m_values.find(key);
    return found == m_values.end() ? nullptr : &found->second;
}
bool Settings::Has(std::string_view key) const { return Find(key); }

std::string Settings::GetString(std::string_view key, std::string_view missing) const {
    const Value* value = Find(key);
    const auto* text = value ? std::get_if<std::string>(value) : nullptr;
    return text ? *text : std::string(missing);
}
int64_t Settings::GetLong(std::string_view key, int64_t missing) const {
    const Value* value = Find(key);
    const auto* number = value ? std::get_if<int64_t>(value) : nullptr;
    return number ? *number : missing;
}
int Settings::GetInt(std::string_view key, int missing) const {
    const int64_t number = GetLong(key, missing);
    return std::in_range<int>(number) ? int(number) : missing;
}
float Settings::GetFloat(std::string_view key, float missing) const {
    const Value* value = Find(key);
    const auto* number = value ? std::get_if<double>(value) : nullptr;
    return number ? float(*number) : missing;
}

void Settings::SetString(std::string_view key, std::string_view value) {
    Write({{std::string(key), std::string(value)}});
}
void Settings::SetLong(std::string_view key, int64_t value) { Write({{std::string(key), value}}); }
void Settings::SetFloat(std::string_view key, float value) { Write({{std::string(key), double(value)}}); }
void Settings::Delete(std::string_view key) { Write({{std::string(key), {}}}); }

std::vector<std::string> Settings::KeysFrom(std::string_view prefix) const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : m_values)
        if (key.starts_with(prefix)) keys.push_back(key);
    return keys;
}
