#include "base_hero_sound_module.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(BaseHeroSoundModule)

void BaseHeroSoundModule::PlaySound(SoundType type, int index) {
    const SoundChoice* const sounds[] = {&AttackSound, &AttackRangeSound, &SkillSound0,     &SkillSound1,
                                         &SkillSound2, &SkillSound3,      &TakeDamageSound, &DieSound};
    if (size_t(type) < std::size(sounds)) return sounds[size_t(type)]->Play(index);
    if (type == SoundType::VOICE_SKILL0) SkillVoice0.Speak(index);
    else if (!VoiceSounds.empty()) SoundManager::PlayVoiceSound(VoiceSounds[m_soundIndex++ % VoiceSounds.size()]);
}
