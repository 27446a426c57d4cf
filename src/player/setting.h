#pragma once
#include "base/types/game_mode.h"
#include "base/types/language_type.h"
#include "player/heroes/last_team.h"
#include "section.h"

// What the player has chosen for this device. A change takes effect at once.
class Setting : public Section {
public:
    static inline Engine::Event<> LanguageChanged;

    Setting() : Section("setting") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void InsertData(Record* stored) override;

    LanguageType GetLanguageType() const { return LanguageType(m_language); }
    void SetLanguage(int value);  // kept by itself, so that the start screen can speak it

    int OnMusic() const { return m_music; }
    void SetOnMusic(int value);
    int OnSound() const { return m_sound; }
    void SetOnSound(int value);
    int OnShake() const { return m_shake; }
    void SetOnShake(int value) { m_shake = value, SaveSoon(); }
    int BatterySave() const { return m_batterySave; }
    void SetBatterySave(int value);
    int QualityLevel() const { return m_qualityLevel; }
    void SetQualityLevel(int value);

    // The places of the screen where heroes are chosen. The caller marks the section.
    LastTeam& GetOrCreateSlotHeroData(GameMode gameMode);
    void SetSlotHeroId(GameMode gameMode, SlotType slotType, int heroId);
    int GetSlotHeroId(GameMode gameMode, SlotType slotType);  // -1 also for a hero whom the player does not own

private:
    int m_language = 0, m_music = 1, m_sound = 1, m_shake = 1, m_batterySave = 0, m_qualityLevel = 2;
    std::map<int, LastTeam> m_mapSelectHeroId;
};
