#include "settings.h"

#include <cmath>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

static constexpr std::string_view kWrites = "writes";  // how many there have been: tells the newer file

static bool CanWriteIn(const fs::path& folder) {
    const fs::path trial = folder / "trial";
    const bool canWrite = std::ofstream(trial).is_open();
    std::error_code missing;
    fs::remove(trial, missing);
    return canWrite;
}

Settings::Settings(const std::string& folder) {
    if (!folder.empty()) {
        std::error_code error;
        fs::create_directories(folder, error);  // what is wrong is said by opening the file
        m_file = std::make_unique<ValueFile>(fs::path(folder) / "settings.db");
        m_copy = std::make_unique<ValueFile>(fs::path(folder) / "settings_copy.db");
        try {
            Open();
        } catch (const std::exception& reason) {
            throw std::runtime_error(CanWriteIn(folder) ? m_file->Path() + ": " + reason.what()
                                                        : folder + ": this folder is read-only");
        }
    }
    s_current = this;
}

Settings::~Settings() {
    if (s_current == this) s_current = nullptr;
}

Settings& Settings::Get() {
    if (s_current) return *s_current;
    static Settings forgetful;
    return *(s_current = &forgetful);
}

// Whether it holds something, all of it as it was written. If not, `values` have got what can still be read, and the
// damaged file is put aside.
static bool Read(ValueFile& file, ValueFile::Values& values, std::string& aside) {
    try {
        file.Open(values);
        return !values.empty();
    } catch (const ValueFile::Damaged& damage) {
        aside = file.PutAside();
        LogError("[Settings] " + file.Path() + " is damaged (" + damage.what() + "); it was put aside as " + aside);
        return false;
    }
}

static void Renew(ValueFile& file, const ValueFile::Values& values) {
    ValueFile::Values nothing;
    if (!file.IsOpen()) file.Open(nothing);
    file.StoreAll(values);
}

// The newer of the two that are whole counts, since what was written at once belongs together. When both have suffered:
// all that can be read of them.
void Settings::Open() {
    const auto age = [](const ValueFile::Values& values) {
        const auto found = values.find(kWrites);
        const auto* number = found == values.end() ? nullptr : std::get_if<int64_t>(&found->second);
        return number ? *number : 0;
    };
    ValueFile::Values file, copy;
    std::string aside;
    bool isCopyWhole = false;
    const bool isWhole = Read(*m_file, file, m_setAside);
    UseCopy([&] { isCopyWhole = Read(*m_copy, copy, aside); });
    m_values = isCopyWhole && (age(copy) > age(file) || !isWhole) ? copy : file;
    if (!isWhole && !isCopyWhole) {
        m_values.merge(ValueFile::Values(copy));
        if (!m_setAside.empty()) m_values.insert_or_assign("save_lost", int64_t(1));  // until he has been told
    }
    if (!m_file->IsOpen() || file != m_values) Renew(*m_file, m_values);
    UseCopy([&] {
        if (!m_copy->IsOpen() || copy != m_values) Renew(*m_copy, m_values);
    });
}

// The game goes on without a copy. An old one would bring back what has long been spent: it has to go.
template<class Work>
void Settings::UseCopy(const Work& work) {
    if (!m_copy) return;
    try {
        work();
    } catch (const std::exception& error) {
        LogError("[Settings] " + m_copy->Path() + " cannot be kept: " + error.what());
        m_copy->Close();
        for (const char* part : {"", "-wal", "-shm"}) {
            std::error_code missing;
            fs::remove(m_copy->Path() + part, missing);
        }
        m_copy.reset();
    }
}

bool Settings::Write(std::vector<Entry> entries) {
    entries.push_back({std::string(kWrites), GetLong(kWrites) + 1});
    for (const auto& [key, value] : entries)
        if (std::holds_alternative<std::monostate>(value)) m_values.erase(key);
        else m_values.insert_or_assign(key, value);
    if (!m_file) return true;
    m_unwritten.insert(m_unwritten.end(), std::make_move_iterator(entries.begin()),
                       std::make_move_iterator(entries.end()));
    if (m_gathering > 0) return true;
    try {
        try {
            if (m_file->IsOpen()) m_file->Store(m_unwritten);
            else Renew(*m_file, m_values);
        } catch (const ValueFile::Damaged&) {
            m_setAside = m_file->PutAside();
            Renew(*m_file, m_values);
        }
        UseCopy([&] { m_copy->Store(m_unwritten); });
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
    for (ValueFile* file : {m_file.get(), m_copy.get()})
        if (file) file->Flush();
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
void Settings::SetFloat(std::string_view key, float value) {
    Write({{std::string(key), std::isfinite(value) ? double(value) : 0}});  // SQLite has no others
}
void Settings::Delete(std::string_view key) { Write({{std::string(key), {}}}); }

std::vector<std::string> Settings::KeysFrom(std::string_view prefix) const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : m_values)
        if (key.starts_with(prefix)) keys.push_back(key);
    return keys;
}
