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

// A hero's sound effects and voice lines.
class BaseHeroSoundModule : public Component {
public:
    SoundChoice attackSound, attackRangeSound, dieSound, takeDamageSound, skillSound0, skillSound1, skillSound2,
        skillSound3, skillVoice0, attackVoice;  // attackVoice is played on some attacks
    std::vector<std::string> orderVoices;       // played in turn
    FIELDS(Component, attackSound, attackRangeSound, dieSound, takeDamageSound, skillSound0, skillSound1, skillSound2,
           skillSound3, skillVoice0, attackVoice, orderVoices)
    void PlaySound(SoundType type, int index = -1);

private:
    size_t m_nextVoice = 0;
};
