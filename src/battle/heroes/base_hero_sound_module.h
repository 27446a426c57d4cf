#pragma once
#include "base/sound/sound_choice.h"
#include "engine/engine.h"

enum class SoundType {
    ATTACK,
    ATTACK_RANGE,
    SKILL0,
    SKILL1,
    SKILL2,
    SKILL3,
    TAKEDAMAGE,
    DIE,
    VOICE_HERO,
    VOICE_SKILL0
};

// A hero's sounds and his words.
class BaseHeroSoundModule : public Component {
public:
    SoundChoice AttackSound, AttackRangeSound, DieSound, TakeDamageSound, SkillSound0, SkillSound1, SkillSound2,
        SkillSound3, SkillVoice0, VoiceSound;  // the last one now and then as he attacks
    std::vector<std::string> VoiceSounds;      // in turn
    FIELDS(Component, AttackSound, AttackRangeSound, DieSound, TakeDamageSound, SkillSound0, SkillSound1, SkillSound2,
           SkillSound3, SkillVoice0, VoiceSound, VoiceSounds)
    void PlaySound(SoundType type, int index = -1);

private:
    size_t m_soundIndex = 0;
};
