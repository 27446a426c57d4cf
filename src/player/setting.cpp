#include "setting.h"

#include "base/build_settings.h"
#include "base/device.h"
#include "base/log.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "profile.h"
#include "progress.h"

static constexpr const char* LANGUAGE_LOCAL = "language_local";

void Setting::DescribeSaved(SavedFields& saved) {
    saved("l", m_language), saved("m", m_music), saved("s", m_sound), saved("sh", m_shake), saved("b", m_batterySave);
    saved("q", m_qualityLevel), saved("00", m_mapSelectHeroId);
    saved.WriteOnly("GetLanguageType", m_language);
}

void Setting::InitData() {
    m_shake = m_music = m_sound = 1;
    m_qualityLevel = 2;
    m_language = Settings::Get().GetInt(LANGUAGE_LOCAL, int(BuildSettings::Instance().defaultLanguage));
    m_batterySave = Device::IsLowEndDevice();
    Device::SetUpBatterySave(m_batterySave == 1);
    Device::SetUpQualityLevel(m_qualityLevel);
}

void Setting::InsertData(Record* stored) {
    if (!dynamic_cast<Setting*>(stored)) return;
    const int spoken = m_language;  // is kept by itself
    Section::InsertData(stored);
    m_language = spoken;
    SoundManager::SetCanPlayMusic(m_music > 0);
    SoundManager::SetCanPlaySound(m_sound > 0);
    Device::SetUpBatterySave(m_batterySave == 1);
    Device::SetUpQualityLevel(m_qualityLevel);
    SaveSoon();
}

void Setting::SetLanguage(int value) {
    m_language = value;
    const std::string code = Engine::WriteText(GetLanguageType());
    Texts& texts = Ui::Get().texts;
    if (texts.Language() == code) return;
    Log::Info("Set language: " + code);
    texts.SetLanguage(code);
    Settings::Get().SetInt(LANGUAGE_LOCAL, value);
    Settings::Get().Flush();
    LanguageChanged.RaiseGuarded();
}

void Setting::SetOnMusic(int value) {
    m_music = value;
    SoundManager::SetCanPlayMusic(value > 0);
    SaveSoon();
}

void Setting::SetOnSound(int value) {
    m_sound = value;
    SoundManager::SetCanPlaySound(value > 0);
    SaveSoon();
}

void Setting::SetQualityLevel(int value) {
    m_qualityLevel = value;
    Device::SetUpQualityLevel(value);
    SaveSoon();
}

void Setting::SetBatterySave(int value) {
    m_batterySave = value;
    Device::SetUpBatterySave(value == 1);
    SaveSoon();
}

LastTeam& Setting::GetOrCreateSlotHeroData(GameMode gameMode) {
    const auto [entry, isNew] = m_mapSelectHeroId.try_emplace(int(gameMode));
    if (isNew) entry->second.InitData();
    return entry->second;
}

void Setting::SetSlotHeroId(GameMode gameMode, SlotType slotType, int heroId) {
    GetOrCreateSlotHeroData(gameMode).SetSlotHeroId(slotType, heroId);
}

int Setting::GetSlotHeroId(GameMode gameMode, SlotType slotType) {
    const int heroId = GetOrCreateSlotHeroData(gameMode).GetSlotHeroId(slotType);
    return Profile<Progress>().CheckUnlockHero(heroId) ? heroId : -1;
}

REGISTER_SECTION(Setting, .load = 90)
