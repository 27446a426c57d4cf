#include "setting.h"

#include "base/device_utils.h"
#include "base/lock_scene.h"
#include "base/log.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "base_user.h"
#include "info.h"

static constexpr const char* LANGUAGE_LOCAL = "language_local";

void Setting::DescribeSaved(SavedFields& saved) {
    saved("l", language), saved("m", music), saved("s", sound), saved("sh", shake), saved("b", batterySave);
    saved("q", qualityLevel), saved("00", mapSelectHeroId);
    saved.WriteOnly("GetLanguageType", language);
}

void Setting::InitData() {
    shake = music = sound = 1;
    qualityLevel = 2;
    language = Settings::Get().GetInt(LANGUAGE_LOCAL, int(LockScene::Instance().DefaultLanguage));
    batterySave = DeviceUtils::IsLowEndDevice();
    DeviceUtils::SetUpBatterySave(batterySave == 1);
    DeviceUtils::SetUpQualityLevel(qualityLevel);
}

void Setting::InsertData(IChildrenData* stored) {
    if (!dynamic_cast<Setting*>(stored)) return;
    const int spoken = language;  // is kept by itself
    IData::InsertData(stored);
    language = spoken;
    SoundManager::SetCanPlayMusic(music > 0);
    SoundManager::SetCanPlaySound(sound > 0);
    DeviceUtils::SetUpBatterySave(batterySave == 1);
    DeviceUtils::SetUpQualityLevel(qualityLevel);
    AddStackSaveData();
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
    AddStackSaveData();
}

void Setting::SetOnSound(int value) {
    sound = value;
    SoundManager::SetCanPlaySound(value > 0);
    AddStackSaveData();
}

void Setting::SetQualityLevel(int value) {
    qualityLevel = value;
    DeviceUtils::SetUpQualityLevel(value);
    AddStackSaveData();
}

void Setting::SetBatterySave(int value) {
    batterySave = value;
    DeviceUtils::SetUpBatterySave(value == 1);
    AddStackSaveData();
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
    return Profile<Info>().CheckUnlockHero(heroId) ? heroId : -1;
}

REGISTER_SECTION(Setting, .load = 90)
