#include "auto_saver.h"

#include "base/app_events.h"
#include "base/device.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/game_client.h"
#include "cloud_copy.h"

void AutoSaver::OnCreate() {
    s_instance = this;
    AppEvents::focus.Add<&AutoSaver::OnFocus>(this);
    AppEvents::pause.Add<&AutoSaver::OnPause>(this);
    AppEvents::quit.Add<&AutoSaver::SaveBeforeLeaving>(this);
    GameClient::OneTimeReplyHandled.Add<&AutoSaver::SaveMarked>(this);
}

void AutoSaver::OnFocus(bool isGained) {
    if (!isGained) SaveBeforeLeaving();
}
void AutoSaver::OnPause(bool isPaused) {
    if (isPaused) SaveBeforeLeaving();
}

void AutoSaver::MarkForSaving(Section& section) {
    if (section.key.empty()) return LogError("[SaveData] This section has no key");
    m_marked[section.key] = &section;
}

void AutoSaver::DiscardMarked() {
    m_marked.clear();
    m_afterSaving.clear();
}

void AutoSaver::OnUpdate() {
    m_remaining -= World::Get().clock.realDelta;
    if (m_remaining > 0) return;
    SaveMarked();
    CloudCopy::SendDue();
    m_remaining = SAVE_INTERVAL;
}

void AutoSaver::SaveMarked() {
    if (m_marked.empty() && m_afterSaving.empty()) return;
    std::vector<Section*> sections;
    for (const auto& [key, section] : std::exchange(m_marked, {})) sections.push_back(section);
    Write(sections);
    if (LocalStorage::Get().HasUnwritten()) return;  // the next call tries again
    for (const auto& work : std::exchange(m_afterSaving, {})) work();
}

void AutoSaver::SaveBeforeLeaving() {
    SaveMarked();
    LocalStorage::Get().Flush();
}

void AutoSaver::Write(const std::vector<Section*>& sections) {
    std::vector<LocalStorage::Entry> entries;
    for (Section* section : sections)
        if (!section->key.empty()) entries.push_back({section->key, SavedFields::Text(*section)});
    entries.push_back({"time_last_saved", std::to_string(GameClock::Instance().NowInSeconds())});
    entries.push_back({"device_info", Device::Name()});
    LocalStorage::Get().Write(std::move(entries));
}

REGISTER_COMPONENT(AutoSaver)
