#pragma once
#include "base/types/game_mode.h"
#include "base/types/language_type.h"
#include "player/heroes/last_team.h"
#include "section.h"

// The player's settings on this device. Changes take effect at once.
class PlayerSettings : public Section {
public:
    static inline Engine::Event<> LanguageChanged;

    PlayerSettings() : Section("setting") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;

    LanguageType GetLanguageType() const { return LanguageType(m_language); }
    // Also stored in LocalStorage, since the start screen needs it before the profile is loaded.
    void SetLanguage(int value);

    bool IsMusicOn() const { return m_music > 0; }
    void SetMusicOn(bool isOn);
    bool IsSoundOn() const { return m_sound > 0; }
    void SetSoundOn(bool isOn);
    bool IsShakeOn() const { return m_shake == 1; }
    void SetShakeOn(bool isOn);
    bool IsBatterySavingOn() const { return m_batterySave == 1; }
    void SetBatterySavingOn(bool isOn);
    int QualityLevel() const { return m_qualityLevel; }
    void SetQualityLevel(int value);

    // The heroes last chosen in each game mode. After a change, the caller must save this section.
    LastTeam& GetOrCreateLastTeam(GameMode gameMode);
    void SetSlotHeroId(GameMode gameMode, SlotType slotType, int heroId);
    int GetSlotHeroId(GameMode gameMode, SlotType slotType);  // -1 if empty or the hero is not owned

private:
    int m_language = 0, m_music = 1, m_sound = 1, m_shake = 1, m_batterySave = 0, m_qualityLevel = 2;
    std::map<int, LastTeam> m_lastTeams;
};
