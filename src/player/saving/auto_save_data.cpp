#include "auto_save_data.h"

#include "base/app_events.h"
#include "base/device.h"
#include "base/game_clock.h"
#include "base/online/game_client.h"
#include "base/settings.h"
#include "cloud_copy.h"

void AutoSaveData::OnCreate() {
    s_instance = this;
    AppEvents::focus.Add<&AutoSaveData::OnFocus>(this);
    AppEvents::pause.Add<&AutoSaveData::OnPause>(this);
    AppEvents::quit.Add<&AutoSaveData::SaveBeforeLeaving>(this);
    GameClient::GaveOnce.Add<&AutoSaveData::CheckAndSaveData>(this);
}

void AutoSaveData::OnFocus(bool isGained) {
    if (!isGained) SaveBeforeLeaving();
}
void AutoSaveData::OnPause(bool isPaused) {
    if (isPaused) SaveBeforeLeaving();
}

void AutoSaveData::AddStack(Section& section) {
    if (section.key.empty()) return LogError("[SaveData] key null");
    m_marked[section.key] = &section;
}

void AutoSaveData::OnUpdate() {
    m_left -= World::Get().clock.realDelta;
    if (m_left > 0) return;
    CheckAndSaveData();
    CloudCopy::CatchUp();
    m_left = TIME_DELTA;
}

void AutoSaveData::CheckAndSaveData() {
    if (m_marked.empty()) return;
    std::vector<Section*> sections;
    for (const auto& [key, section] : std::exchange(m_marked, {})) sections.push_back(section);
    Write(sections);
}

void AutoSaveData::SaveBeforeLeaving() {
    CheckAndSaveData();
    Settings::Get().Flush();
}

void AutoSaveData::Write(const std::vector<Section*>& sections) {
    std::vector<Settings::Entry> entries;
    for (Section* section : sections)
        if (!section->key.empty()) entries.push_back({section->key, SavedFields::Text(*section)});
    entries.push_back({"time_last_saved", std::to_string(GameClock::Instance().NowInSeconds())});
    entries.push_back({"device_info", Device::Name()});
    Settings::Get().Write(std::move(entries));
}

REGISTER_COMPONENT(AutoSaveData)
