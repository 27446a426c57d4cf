#include "profile.h"

#include "analytics_data.h"
#include "base/content_check.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/identity.h"
#include "base/online/wire/untrusted_json.h"
#include "base/start_step.h"
#include "design/goods/base_item.h"
#include "money.h"
#include "player/saving/auto_saver.h"
#include "player/saving/copy_stamp.h"
#include "player/saving/unknown_parts.h"
#include "player/saving/version_check.h"
#include "player_settings.h"
#include "sections.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

// Key prefix for the documents that a restore replaces. They are kept until the restored profile has loaded.
static const std::string BEFORE_RESTORE = "before_restore/";

static std::vector<SectionType*>& Types() {
    static std::vector<SectionType*> types;
    return types;
}
static std::unique_ptr<PlayerProfile> s_profile;

bool PlayerProfile::Register(SectionType& type) {
    type.index = int(Types().size());
    Types().push_back(&type);
    return true;
}

std::vector<std::unique_ptr<Section>> MakeSections() {
    std::vector<std::unique_ptr<Section>> sections;
    for (const SectionType* type : Types()) sections.push_back(type->make());
    return sections;
}

// Two sections with the same key would overwrite each other's data.
static const ContentCheck sections("sections", [](ContentCheck::Faults& faults) {
    std::map<std::string, std::string> keys, clouds;  // source locations by name
    for (const SectionType* type : Types()) {
        const std::string file = type->file, key = type->make()->key, cloud = type->cloud;
        const std::string location =
            file.substr(std::min(file.find("src/"), file.size())) + ":" + std::to_string(type->line);
        const auto firstLocation = [&](auto& names, const std::string& name) {
            return names.emplace(name, location).first->second;
        };
        if (const std::string other = firstLocation(keys, key); !key.empty() && other != location)
            faults.Add(location, "is stored as \"" + key + "\", like " + other);
        if (const std::string other = firstLocation(clouds, cloud); !cloud.empty() && other != location)
            faults.Add(location, "goes to the cloud as \"" + cloud + "\", like " + other);
    }
});

PlayerProfile& PlayerProfile::Instance() {
    if (!s_profile) s_profile = std::make_unique<PlayerProfile>();
    return *s_profile;
}
void PlayerProfile::Unload() {
    if (AutoSaver* saver = AutoSaver::Instance()) saver->DiscardMarked();
    s_profile.reset();
}

Section& PlayerProfile::GetSection(const SectionType& type) {
    if (m_sections.size() < Types().size()) m_sections.resize(Types().size());
    std::unique_ptr<Section>& section = m_sections[size_t(type.index)];
    if (!section) {
        section = type.make();
        section->Load(type.make);  // may already access this section
    }
    return *section;
}

static std::vector<SectionType*> SortedBy(int SectionType::*order) {
    auto types = Types();
    std::ranges::stable_sort(types, {}, order);
    return types;
}

void PlayerProfile::LoadData() {
    if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
    RollBackRestore();
    for (const SectionType* type : Types())
        if (*type->cloud) UnknownParts::MergeIntoSection(type->cloud, type->make()->key);
    for (const SectionType* type : SortedBy(&SectionType::load)) GetSection(*type).Load(type->make);
}

void PlayerProfile::RefreshData() {
    bool hasNotifiedScreens = false;
    for (const SectionType* type : SortedBy(&SectionType::refresh)) {
        if (type->refresh >= SectionType::AFTER_SCREENS && !hasNotifiedScreens) {
            hasNotifiedScreens = true;
            Money::Changed.RaiseGuarded();
        }
        GetSection(*type).RefreshData();
    }
}

void PlayerProfile::ClearData() {
    if (AutoSaver* saver = AutoSaver::Instance()) saver->DiscardMarked();
    std::vector<LocalStorage::Entry> nothing;
    for (const std::string& key : LocalStorage::Get().KeysWithPrefix(""))
        if (!key.starts_with(Identity::SETTINGS_KEY)) nothing.push_back({key, {}});  // keeps the server identity
    LocalStorage::Get().Write(std::move(nothing));
    for (const SectionType* type : Types()) type->reset(GetSection(*type));
    LoadData();
    RefreshData();
}

// ---- The cloud backup

// Prefixes of LocalStorage keys that belong to the player, not the device, and so are part of the backup: what the
// player has seen, and which server requests are unanswered or answered. Without the requests' ids, the server would
// give gifts twice.
static constexpr std::string_view SYNCED_KEY_PREFIXES[] = {"tut_",
                                                           "Opened ",
                                                           "opened_by_itself/",
                                                           "unasked_offer",
                                                           "cup_flag_asked",
                                                           "tournament_firstopen_data",
                                                           GameClient::UNANSWERED,
                                                           GameClient::ANSWERED,
                                                           "check_force_update_vip"};

static json WriteSyncedEntries() {
    const LocalStorage& settings = LocalStorage::Get();
    json notes = json::object();
    for (const std::string_view prefix : SYNCED_KEY_PREFIXES)
        for (const std::string& key : settings.KeysWithPrefix(prefix)) {
            const std::string text = settings.GetString(key);
            notes[key] = text.empty() ? json(settings.GetLong(key)) : json(text);
        }
    return notes;
}

// Returns the backup's entries, which are added to those of this device. Only the list of answered requests is
// replaced.
static std::vector<LocalStorage::Entry> ReadSyncedEntries(const json& document) {
    std::vector<LocalStorage::Entry> entries = {{GameClient::ANSWERED, {}}};
    const json notes = document.value("notes", json::object());
    for (const auto& [key, value] : notes.items()) {
        if (std::ranges::none_of(SYNCED_KEY_PREFIXES, [&](std::string_view prefix) { return key.starts_with(prefix); }))
            continue;
        if (value.is_number_integer()) entries.push_back({key, value.get<int64_t>()});
        else if (value.is_string()) entries.push_back({key, value.get<std::string>()});
    }
    return entries;
}

std::string PlayerProfile::MakeCloudCopy() {
    const LocalStorage& settings = LocalStorage::Get();
    int64_t saved = 0;
    const std::string savedAt = settings.GetString("time_last_saved");
    std::from_chars(savedAt.data(), savedAt.data() + savedAt.size(), saved);
    Get<CopyStamp>().SetData(saved, settings.GetString("device_info"));

    json document = json::object();
    for (const SectionType* type : Types())
        if (*type->cloud) document[type->cloud] = SavedFields::Write(GetSection(*type));
    json& events = document["eventDataDic"] = json::object();
    for (const SectionType* type : Types())
        if (*type->event) events[type->event] = SavedFields::Write(GetSection(*type));
    document["notes"] = WriteSyncedEntries();
    document.update(SavedFields::Write(*this));
    UnknownParts::AddTo(document);
    return SavedFields::Text(document);
}

void PlayerProfile::DescribeSaved(SavedFields& saved) {
    saved("listCustomizeRewards", listCustomizeRewards), saved("listWeeklyBundleIV", listWeeklyBundleIV);
}

bool PlayerProfile::RestoreCloudCopy(const std::string& text) {
    Log::Info("[CLOUD] Restoring a copy");
    if (text.empty()) {
        LogError("[CLOUD] The copy is empty");
        return false;
    }
    LocalStorage& settings = LocalStorage::Get();

    // read the whole copy before storing anything
    bool fitsAll = true;
    std::vector<LocalStorage::Entry> entries, notes;
    std::vector<const SectionType*> restored;
    try {
        const json document = UntrustedJson::Parse(text);
        const auto hasObject = [&](const char* name) { return document.contains(name) && document[name].is_object(); };
        if (!hasObject("i") || !hasObject("mo")) throw std::runtime_error("this is no profile");
        json known = json::object();
        for (const SectionType* type : Types()) {
            if (*type->event) known["eventDataDic"][type->event] = true;
            if (!*type->cloud || !hasObject(type->cloud)) continue;
            const std::unique_ptr<Section> section = type->make();
            fitsAll &= SavedFields::ReadWhatFits(document[type->cloud], *section);
            section->MergeReplaced(GetSection(*type));
            known[type->cloud] = SavedFields::Write(*section);
            if (!section->key.empty()) entries.push_back({section->key, SavedFields::Text(*section)});
            restored.push_back(type);
        }
        notes = ReadSyncedEntries(document);
        for (const auto& [note, value] : notes) known["notes"][note] = true;
        fitsAll &= SavedFields::ReadWhatFits(document, *this);
        known.update(SavedFields::Write(*this));
        entries.push_back(UnknownParts::MakeEntry(document, known));
    } catch (const std::exception& error) {
        LogError(std::string("[CLOUD] The copy cannot be used: ") + error.what());
        Section::KeepUnreadable("copy", text);
        return false;
    }
    if (!fitsAll) Section::KeepUnreadable("copy", text);  // the next copy replaces it on the server
    // The copy has no settings for this device, so reset them.
    PlayerSettings fresh;
    fresh.InitData();
    entries.push_back({fresh.key, SavedFields::Text(fresh)});
    restored.push_back(&sectionType<PlayerSettings>);

    // store the copy, and keep the profile that it replaces
    if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();  // unsaved changes belong to the old profile
    for (size_t i = 0, count = entries.size(); i < count; ++i)
        entries.push_back({BEFORE_RESTORE + entries[i].key, settings.GetString(entries[i].key)});
    std::ranges::move(notes, std::back_inserter(entries));
    if (!settings.Write(entries)) {
        RollBackRestore();
        return false;
    }

    // load the copy; if that fails, return to the old profile
    const auto load = [&] {
        for (const SectionType* type : restored) type->reset(GetSection(*type));
        for (const SectionType* type : SortedBy(&SectionType::load)) GetSection(*type).Load(type->make);
        RefreshData();
    };
    try {
        load();
    } catch (const std::exception& error) {
        LogError(std::string("[CLOUD] The copy cannot be loaded: ") + error.what());
        RollBackRestore();
        load();
        return false;
    }

    // delete the old profile
    std::vector<LocalStorage::Entry> done;
    for (const std::string& key : settings.KeysWithPrefix(BEFORE_RESTORE)) done.push_back({key, {}});
    // Drop unanswered requests of this device whose gifts are already in the restored profile.
    const std::string answered = settings.GetString(GameClient::ANSWERED);
    for (const std::string& key : settings.KeysWithPrefix(GameClient::UNANSWERED))
        if (answered.find(settings.GetString(key)) != answered.npos) done.push_back({key, {}});
    settings.Write(std::move(done));
    StoreSaveTime();
    return true;
}

// Undoes a restore that failed or was interrupted.
void PlayerProfile::RollBackRestore() {
    LocalStorage& settings = LocalStorage::Get();
    std::vector<LocalStorage::Entry> entries;
    for (const std::string& kept : settings.KeysWithPrefix(BEFORE_RESTORE)) {
        const std::string document = settings.GetString(kept);
        entries.push_back({kept.substr(BEFORE_RESTORE.size()),
                           document.empty() ? LocalStorage::Value() : LocalStorage::Value(document)});
        entries.push_back({kept, {}});
        // A section that was not stored before has no good copy either.
        if (document.empty())
            entries.push_back({std::string(Section::kGoodCopyPrefix) + kept.substr(BEFORE_RESTORE.size()), {}});
    }
    if (!entries.empty()) settings.Write(std::move(entries));
}

void PlayerProfile::StoreSaveTime() { AutoSaver::Write({}); }

static const StartStep loading(20, "profile", [] {
    PlayerProfile::Instance().LoadData();
    int& loads = VersionCheck::Instance().profileLoads;
    ++loads;
    if (loads == 1) Profile<AnalyticsData>().CountSession();
});
static const StartStep refreshing(90, "profile's news", [] { PlayerProfile::Instance().RefreshData(); });
