#include "known_copies.h"

#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/wire/data_encryption.h"
#include "base/online/wire/untrusted_json.h"
#include "copy_stamp.h"
#include "player/profile.h"
#include "player/tutorial_data.h"

#include <nlohmann/json.hpp>

static constexpr std::string_view kPrefix = "known_copies/";  // in LocalStorage, followed by the server's name
static std::string Key() { return std::string(kPrefix) + BackupClient::Instance().ServerName(); }

void KnownCopies::ForgetAll() {
    for (const std::string& key : LocalStorage::Get().KeysWithPrefix(kPrefix)) LocalStorage::Get().Delete(key);
    KnownCopies().Store();
}

KnownCopies::KnownCopies() {
    const std::string text = LocalStorage::Get().GetString(Key());
    SavedFields::ReadWhatFits(nlohmann::json::parse(text, nullptr, false), *this);
    if (m_copies.empty()) m_copies.push_back({HashHelper::EntityTag(""), ""});  // of a server that has no copy yet
}

std::string KnownCopies::Tags() const {
    std::string tags;
    for (const Copy& copy : m_copies) tags += (tags.empty() ? "" : ",") + copy.tag;
    return tags;
}

// Older versions of the game remembered only when a server had received their last copy.
static bool WasSentBeforeUpdate(const SavedCopy& copy) {
    const bool isNewPlayer = !Profile<TutorialData>().HasCompletedFirstTutorial();  // continues any saved game
    if (isNewPlayer || !LocalStorage::Get().KeysWithPrefix(kPrefix).empty()) return false;
    CopyStamp stamp;
    try {
        SavedFields::Read(UntrustedJson::Parse(copy.document).at(sectionType<CopyStamp>.cloud), stamp);
    } catch (const std::exception& error) {
        Log::Error(std::string("[Cloud] The server's copy is not a saved game: ") + error.what());
        return false;
    }
    const int64_t received = std::atoll(LocalStorage::Get().GetString("time_backup").c_str());
    return stamp.IsFromThisDevice() && stamp.LastTimeSaved() <= received;
}

bool KnownCopies::Contains(const SavedCopy& copy) const {
    return std::ranges::find(m_copies, copy.tag, &Copy::tag) != m_copies.end() || WasSentBeforeUpdate(copy);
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
