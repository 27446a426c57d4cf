#include "auto_save_data.h"

#include "settings/settings.h"

#include <ctime>

void AutoSaveData::AddStack(IData& section) {
    if (section.key.empty()) return LogError("[SaveData] key null");
    m_marked[section.key] = &section;
}

void AutoSaveData::OnUpdate() {
    m_left -= World::Get().clock.realDelta;
    if (m_left > 0) return;
    CheckAndSaveData();
    m_left = TIME_DELTA;
}

void AutoSaveData::CheckAndSaveData() {
    if (m_marked.empty()) return;
    std::vector<IData*> sections;
    for (const auto& [key, section] : std::exchange(m_marked, {})) sections.push_back(section);
    Write(sections);
}

void AutoSaveData::SaveBeforeLeaving() {
    CheckAndSaveData();
    Settings::Get().Flush();
}

void AutoSaveData::Write(const std::vector<IData*>& sections) {
    std::vector<Settings::Entry> entries;
    for (IData* section : sections) entries.push_back({section->key, SavedFields::Text(*section)});
    entries.push_back({"time_last_saved", std::to_string(std::time(nullptr))});
    Settings::Get().Write(std::move(entries));
}

REGISTER_COMPONENT(AutoSaveData)
