#include "section.h"

#include "base/local_storage.h"
#include "player/saving/auto_saver.h"

#include <nlohmann/json.hpp>

void Section::SaveSoon() {
    changed.Raise();
    if (AutoSaver* saver = AutoSaver::Instance()) saver->MarkForSaving(*this);
}

void Section::SaveNow() { AutoSaver::Write({this}); }

static std::string GoodCopyKey(const std::string& key) { return std::string(Section::kGoodCopyPrefix) + key; }

std::string Section::StoredDocument() const { return LocalStorage::Get().GetString(key); }

void Section::ClearData() {
    if (!key.empty()) LocalStorage::Get().Write({{key, {}}, {GoodCopyKey(key), {}}});
}

void Section::KeepUnreadable(const std::string& key, const std::string& document) {
    constexpr int kMaxOlder = 4;
    LocalStorage& settings = LocalStorage::Get();
    const std::string backupKey = "unreadable/" + key;
    const std::string previous = settings.GetString(backupKey);
    if (!previous.empty() && previous != document) {
        int number = 1;
        while (number < kMaxOlder && settings.Has(backupKey + "/" + std::to_string(number))) ++number;
        settings.SetString(backupKey + "/" + std::to_string(number), previous);
    }
    settings.SetString(backupKey, document);
}

bool Section::ReadDocument(const std::string& document, std::unique_ptr<Section> (*make)()) {
    InitData();
    try {
        std::unique_ptr<Section> stored;
        if (!document.empty()) {
            stored = make();
            SavedFields::Read(nlohmann::json::parse(document), *stored);
        }
        ApplyStored(stored.get());
        return true;
    } catch (const std::exception& error) {
        LogError("[Load Data Failed] " + key + " : " + error.what());
        InitData();
        return false;
    }
}

void Section::Load(std::unique_ptr<Section> (*make)()) {
    LocalStorage& settings = LocalStorage::Get();
    const std::string document = StoredDocument(), good = settings.GetString(GoodCopyKey(key));
    const bool isReadable = ReadDocument(document, make), isMissing = document.empty() && !good.empty();
    if (isReadable && !isMissing) {
        if (document != good) settings.SetString(GoodCopyKey(key), document);
    } else {
        if (!isReadable) KeepUnreadable(key, document);
        if (ReadDocument(good, make) && !good.empty()) {
            wasRepaired = true;
            settings.SetString(key, good);
        } else {
            settings.SetInt("save_lost", 1);  // until the player has been told
            Section::ClearData();             // keeps the values of InitData
        }
    }
    SavedFields::SetSection(*this, this);
}
