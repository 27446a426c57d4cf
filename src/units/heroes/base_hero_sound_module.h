#pragma once
#include "hero_sound.h"

enum class SoundType { ATTACK, ATTACK_RANGE, SKILL0, SKILL1, SKILL2, SKILL3, TAKEDAMAGE, DIE, VOICE_HERO, VOICE_SKILL0 };

// A hero's sounds and his words.
class BaseHeroSoundModule : public Component {
public:
    HeroSound AttackSound, AttackRangeSound, DieSound, TakeDamageSound, SkillSound0, SkillSound1, SkillSound2,
        SkillSound3, SkillVoice0;
    std::vector<HeroSound> VoiceSounds;  // in turn
    FIELDS(Component, AttackSound, AttackRangeSound, DieSound, TakeDamageSound, SkillSound0, SkillSound1, SkillSound2,
           SkillSound3, SkillVoice0, VoiceSounds)
    void PlaySound(SoundType type, int index = -1);

private:
    size_t m_soundIndex = 0;
};
