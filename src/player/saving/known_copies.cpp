#include "known_copies.h"

#include "base/local_storage.h"
#include "base/online/backup_client.h"
#include "base/online/wire/data_encryption.h"

#include <nlohmann/json.hpp>

static constexpr std::string_view kPrefix = "known_copies/";  // in LocalStorage, followed by the server's name
static std::string Key() { return std::string(kPrefix) + BackupClient::Instance().ServerName(); }

bool KnownCopies::AreThereAny() { return !LocalStorage::Get().KeysWithPrefix(kPrefix).empty(); }

void KnownCopies::ForgetAll() {
    for (const std::string& key : LocalStorage::Get().KeysWithPrefix(kPrefix)) LocalStorage::Get().Delete(key);
    KnownCopies().Store();
}

KnownCopies::KnownCopies() {
    const std::string text = LocalStorage::Get().GetString(Key());
    if (!text.empty()) SavedFields::Read(nlohmann::json::parse(text), *this);
    if (m_copies.empty()) m_copies.push_back({HashHelper::EntityTag(""), ""});  // of a server that has no copy yet
}

std::string KnownCopies::Tags() const {
    std::string tags;
    for (const Copy& copy : m_copies) tags += (tags.empty() ? "" : ",") + copy.tag;
    return tags;
}

bool KnownCopies::Contains(const std::string& tag) const {
    return std::ranges::find(m_copies, tag, &Copy::tag) != m_copies.end();
}

void KnownCopies::AddSent(const std::string& tag, const std::string& content) { Insert(1, {tag, content}); }

void KnownCopies::SetStored(const std::string& tag, const std::string& content) {
    const auto known = std::ranges::find(m_copies, tag, &Copy::tag);
    const Copy copy = known == m_copies.end() ? Copy{tag, content} : *known;
    if (known != m_copies.end()) m_copies.erase(known);
    Insert(0, copy);
}

void KnownCopies::Insert(size_t position, Copy copy) {
    constexpr size_t kMost = 20;  // the server's owner may restore an older database
    m_copies.insert(m_copies.begin() + long(position), std::move(copy));
    if (m_copies.size() > kMost) m_copies.pop_back();
    Store();
}

void KnownCopies::Store() { LocalStorage::Get().SetString(Key(), SavedFields::Text(*this)); }
