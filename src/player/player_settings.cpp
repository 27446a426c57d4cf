#include "player_settings.h"

#include "base/build_settings.h"
#include "base/device.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/sound/sound_manager.h"
#include "profile.h"
#include "progress.h"

static constexpr const char* LANGUAGE_LOCAL = "language_local";

void PlayerSettings::DescribeSaved(SavedFields& saved) {
    saved("l", m_language), saved("m", m_music), saved("s", m_sound), saved("sh", m_shake), saved("b", m_batterySave);
    saved("q", m_qualityLevel), saved("00", m_lastTeams);
    saved.WriteOnly("GetLanguageType", m_language);
}

void PlayerSettings::InitData() {
    m_shake = m_music = m_sound = 1;
    m_qualityLevel = 2;
    m_language = LocalStorage::Get().GetInt(LANGUAGE_LOCAL, int(BuildSettings::Instance().defaultLanguage));
    m_batterySave = Device::IsLowEnd();
    Device::SetBatterySaving(IsBatterySavingOn());
    Device::SetQualityLevel(m_qualityLevel);
}

void PlayerSettings::ApplyStored(Record* stored) {
    if (!dynamic_cast<PlayerSettings*>(stored)) return;
    const int language = m_language;  // stored separately, see SetLanguage
    Section::ApplyStored(stored);
    m_language = language;
    SoundManager::SetMusicOn(IsMusicOn());
    SoundManager::SetSoundOn(IsSoundOn());
    Device::SetBatterySaving(IsBatterySavingOn());
    Device::SetQualityLevel(m_qualityLevel);
    SaveSoon();
}

void PlayerSettings::SetLanguage(int value) {
    m_language = value;
    const std::string code = Engine::WriteText(GetLanguageType());
    Texts& texts = Ui::Get().texts;
    if (texts.Language() == code) return;
    Log::Info("Set language: " + code);
    texts.SetLanguage(code);
    LocalStorage::Get().SetInt(LANGUAGE_LOCAL, value);
    LocalStorage::Get().Flush();
    LanguageChanged.RaiseGuarded();
}

void PlayerSettings::SetMusicOn(bool isOn) {
    m_music = isOn;
    SoundManager::SetMusicOn(isOn);
    SaveSoon();
}

void PlayerSettings::SetSoundOn(bool isOn) {
    m_sound = isOn;
    SoundManager::SetSoundOn(isOn);
    SaveSoon();
}

void PlayerSettings::SetShakeOn(bool isOn) {
    m_shake = isOn;
    SaveSoon();
}

void PlayerSettings::SetQualityLevel(int value) {
    m_qualityLevel = value;
    Device::SetQualityLevel(value);
    SaveSoon();
}

void PlayerSettings::SetBatterySavingOn(bool isOn) {
    m_batterySave = isOn;
    Device::SetBatterySaving(isOn);
    SaveSoon();
}

LastTeam& PlayerSettings::GetOrCreateLastTeam(GameMode gameMode) {
    const auto [entry, isNew] = m_lastTeams.try_emplace(int(gameMode));
    if (isNew) entry->second.InitData();
    return entry->second;
}

void PlayerSettings::SetSlotHeroId(GameMode gameMode, SlotType slotType, int heroId) {
    GetOrCreateLastTeam(gameMode).SetSlotHeroId(slotType, heroId);
}

int PlayerSettings::GetSlotHeroId(GameMode gameMode, SlotType slotType) {
    const int heroId = GetOrCreateLastTeam(gameMode).GetSlotHeroId(slotType);
    return Profile<Progress>().IsHeroUnlocked(heroId) ? heroId : -1;
}

REGISTER_SECTION(PlayerSettings, .load = 90)
