#include "setting.h"

#include "base/build_settings.h"
#include "base/device.h"
#include "base/log.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "base_user.h"
#include "progress.h"

static constexpr const char* LANGUAGE_LOCAL = "language_local";

void Setting::DescribeSaved(SavedFields& saved) {
    saved("l", language), saved("m", music), saved("s", sound), saved("sh", shake), saved("b", batterySave);
    saved("q", qualityLevel), saved("00", mapSelectHeroId);
    saved.WriteOnly("GetLanguageType", language);
}

void Setting::InitData() {
    shake = music = sound = 1;
    qualityLevel = 2;
    language = Settings::Get().GetInt(LANGUAGE_LOCAL, int(BuildSettings::Instance().DefaultLanguage));
    batterySave = Device::IsLowEndDevice();
    Device::SetUpBatterySave(batterySave == 1);
    Device::SetUpQualityLevel(qualityLevel);
}

void Setting::InsertData(Record* stored) {
    if (!dynamic_cast<Setting*>(stored)) return;
    const int spoken = language;  // is kept by itself
    Section::InsertData(stored);
    language = spoken;
    SoundManager::SetCanPlayMusic(music > 0);
    SoundManager::SetCanPlaySound(sound > 0);
    Device::SetUpBatterySave(batterySave == 1);
    Device::SetUpQualityLevel(qualityLevel);
    SaveSoon();
}

void Setting::SetLanguage(int value) {
    language = value;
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
    music = value;
    SoundManager::SetCanPlayMusic(value > 0);
    SaveSoon();
}

void Setting::SetOnSound(int value) {
    sound = value;
    SoundManager::SetCanPlaySound(value > 0);
    SaveSoon();
}

void Setting::SetQualityLevel(int value) {
    qualityLevel = value;
    Device::SetUpQualityLevel(value);
    SaveSoon();
}

void Setting::SetBatterySave(int value) {
    batterySave = value;
    Device::SetUpBatterySave(value == 1);
    SaveSoon();
}

SettingSelectHeroData& Setting::GetOrCreateSlotHeroData(GameMode gameMode) {
    const auto [entry, isNew] = mapSelectHeroId.try_emplace(int(gameMode));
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
