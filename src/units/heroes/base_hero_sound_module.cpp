#include "base_hero_sound_module.h"

REGISTER_COMPONENT(BaseHeroSoundModule)

void BaseHeroSoundModule::PlaySound(SoundType type, int index) {
    const HeroSound* const sounds[] = {&AttackSound, &AttackRangeSound, &SkillSound0,     &SkillSound1,
                                       &SkillSound2, &SkillSound3,      &TakeDamageSound, &DieSound};
    if (size_t(type) < std::size(sounds)) return sounds[size_t(type)]->Play(index);
    std::string words;
    if (type == SoundType::VOICE_SKILL0) words = SkillVoice0.GetClip(index);
    else if (!VoiceSounds.empty()) words = VoiceSounds[m_soundIndex++ % VoiceSounds.size()].GetClip(-1);
    if (!words.empty()) SoundManager::PlayVoiceSound(words);
}
