#include "local_storage.h"

#include <cmath>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

static constexpr std::string_view kWriteCountKey = "writes";  // counts writes, to find the newer file

static bool CanWriteIn(const fs::path& folder) {
    const fs::path probe = folder / "trial";
    const bool canWrite = std::ofstream(probe).is_open();
    std::error_code ignored;
    fs::remove(probe, ignored);
    return canWrite;
}

LocalStorage::LocalStorage(const std::string& folder) {
    if (!folder.empty()) {
        std::error_code error;
        fs::create_directories(folder, error);  // opening the file reports errors
        m_file = std::make_unique<KeyValueFile>(fs::path(folder) / "settings.db");
        m_copy = std::make_unique<KeyValueFile>(fs::path(folder) / "settings_copy.db");
        try {
            Open();
        } catch (const std::exception& reason) {
            throw std::runtime_error(CanWriteIn(folder) ? m_file->Path() + ": " + reason.what()
                                                        : folder + ": this folder is read-only");
        }
    }
    s_current = this;
}

LocalStorage::~LocalStorage() {
    if (s_current == this) s_current = nullptr;
}

LocalStorage& LocalStorage::Get() {
    if (s_current) return *s_current;
    static LocalStorage inMemory;
    return *(s_current = &inMemory);
}

// Returns whether the file is undamaged and not empty. A damaged file is renamed, and `values` hold what is still
// readable.
static bool LoadFile(KeyValueFile& file, KeyValueFile::Values& values, std::string& damagedPath) {
    try {
        file.Open(values);
        return !values.empty();
    } catch (const KeyValueFile::Damaged& damage) {
        damagedPath = file.RenameDamaged();
        LogError("[Settings] " + file.Path() + " is damaged (" + damage.what() + "); it was put aside as " +
                 damagedPath);
        return false;
    }
}

static void RewriteFile(KeyValueFile& file, const KeyValueFile::Values& values) {
    KeyValueFile::Values nothing;
    if (!file.IsOpen()) file.Open(nothing);
    file.StoreAll(values);
}

// Uses the newer undamaged file. Merges the files only if both are damaged, since values from different times may
// contradict each other.
void LocalStorage::Open() {
    const auto writeCount = [](const KeyValueFile::Values& values) {
        const auto found = values.find(kWriteCountKey);
        const auto* number = found == values.end() ? nullptr : std::get_if<int64_t>(&found->second);
        return number ? *number : 0;
    };
    KeyValueFile::Values file, copy;
    std::string damagedCopyPath;
    bool isCopyWhole = false;
    const bool isWhole = LoadFile(*m_file, file, m_damagedFile);
    TryOnCopy([&] { isCopyWhole = LoadFile(*m_copy, copy, damagedCopyPath); });
    m_values = isCopyWhole && (writeCount(copy) > writeCount(file) || !isWhole) ? copy : file;
    if (!isWhole && !isCopyWhole) {
        m_values.merge(KeyValueFile::Values(copy));
        if (!m_damagedFile.empty()) m_values.insert_or_assign("save_lost", int64_t(1));  // the game tells the player
    }
    if (!m_file->IsOpen() || file != m_values) RewriteFile(*m_file, m_values);
    TryOnCopy([&] {
        if (!m_copy->IsOpen() || copy != m_values) RewriteFile(*m_copy, m_values);
    });
}

// Runs an operation on the second file. If it fails, the game continues without that file and deletes it: an outdated
// copy could later restore items that the player has spent.
template<class Work>
void LocalStorage::TryOnCopy(const Work& work) {
    if (!m_copy) return;
    try {
        work();
    } catch (const std::exception& error) {
        LogError("[Settings] " + m_copy->Path() + " cannot be kept: " + error.what());
        m_copy->Close();
        for (const char* part : {"", "-wal", "-shm"}) {
            std::error_code ignored;
            fs::remove(m_copy->Path() + part, ignored);
        }
        m_copy.reset();
    }
}

bool LocalStorage::Write(std::vector<Entry> entries) {
    entries.push_back({std::string(kWriteCountKey), GetLong(kWriteCountKey) + 1});
    for (const auto& [key, value] : entries)
        if (std::holds_alternative<std::monostate>(value)) m_values.erase(key);
        else m_values.insert_or_assign(key, value);
    if (!m_file) return true;
    // Only the latest value of each key: on a full disk, every save would otherwise take longer than the one before.
    for (auto& [key, value] : entries) m_unwritten.insert_or_assign(std::move(key), std::move(value));
    if (m_transactionDepth > 0) return true;
    try {
        try {
            if (m_file->IsOpen()) m_file->Store(m_unwritten);
            else RewriteFile(*m_file, m_values);
        } catch (const KeyValueFile::Damaged&) {
            m_damagedFile = m_file->RenameDamaged();
            RewriteFile(*m_file, m_values);
        }
        TryOnCopy([&] { m_copy->Store(m_unwritten); });
        m_unwritten.clear();
        m_hasWriteFailed = false;
        return true;
    } catch (const std::exception& error) {
        if (std::exchange(m_hasWriteFailed, true)) return false;
        LogError("[Settings] not stored: " + std::string(error.what()));
        WriteFailed.RaiseGuarded();
        return false;
    }
}

void LocalStorage::Flush() {
    if (!m_unwritten.empty()) Write({});
    for (KeyValueFile* file : {m_file.get(), m_copy.get()})
        if (file) file->Flush();
}

const LocalStorage::Value* LocalStorage::Find(std::string_view key) const {
    const auto found = m_values.find(key);
    return found == m_values.end() ? nullptr : &found->second;
}
bool LocalStorage::Has(std::string_view key) const { return Find(key); }

std::string LocalStorage::GetString(std::string_view key, std::string_view fallback) const {
    const Value* value = Find(key);
    const auto* text = value ? std::get_if<std::string>(value) : nullptr;
    return text ? *text : std::string(fallback);
}
int64_t LocalStorage::GetLong(std::string_view key, int64_t fallback) const {
    const Value* value = Find(key);
    const auto* number = value ? std::get_if<int64_t>(value) : nullptr;
    return number ? *number : fallback;
}
int LocalStorage::GetInt(std::string_view key, int fallback) const {
    const int64_t number = GetLong(key, fallback);
    return std::in_range<int>(number) ? int(number) : fallback;
}
float LocalStorage::GetFloat(std::string_view key, float fallback) const {
    const Value* value = Find(key);
    const auto* number = value ? std::get_if<double>(value) : nullptr;
    return number ? float(*number) : fallback;
}

void LocalStorage::SetString(std::string_view key, std::string_view value) {
    Write({{std::string(key), std::string(value)}});
}
void LocalStorage::SetLong(std::string_view key, int64_t value) { Write({{std::string(key), value}}); }
void LocalStorage::SetFloat(std::string_view key, float value) {
    Write({{std::string(key), std::isfinite(value) ? double(value) : 0}});  // SQLite cannot store NaN or infinity
}
void LocalStorage::Delete(std::string_view key) { Write({{std::string(key), {}}}); }

std::vector<std::string> LocalStorage::KeysWithPrefix(std::string_view prefix) const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : m_values)
        if (key.starts_with(prefix)) keys.push_back(key);
    return keys;
}
