#include "i_data.h"

#include "auto_save_data.h"
#include "base/settings.h"

#include <nlohmann/json.hpp>

void IData::AddStackSaveData() {
    if (AutoSaveData* saver = AutoSaveData::Instance()) saver->AddStack(*this);
}

void IData::SaveData() { AutoSaveData::Write({this}); }

void IData::ClearData() {
    if (!key.empty()) Settings::Get().Delete(key);
}

std::string IData::LoadData() const { return Settings::Get().GetString(key); }

void IData::Load(std::unique_ptr<IData> (*make)()) {
    InitData();
    const std::string document = LoadData();
    try {
        std::unique_ptr<IData> stored;
        if (!document.empty()) {
            stored = make();
            SavedFields::Read(nlohmann::json::parse(document), *stored);
        }
        InsertData(stored.get());
    } catch (const std::exception& error) {
        // The next write replaces the document, so it is kept under another key.
        LogError("[Load Data Flailed] " + key + " : " + error.what());
        Settings::Get().SetString("unreadable/" + key, document);
    }
    SavedFields::Link(*this, this);
}
