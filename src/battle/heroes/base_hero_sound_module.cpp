#include "base_hero_sound_module.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(BaseHeroSoundModule)

void BaseHeroSoundModule::PlaySound(SoundType type, int index) {
    const SoundChoice* const sounds[] = {&attackSound, &attackRangeSound, &skillSound0,     &skillSound1,
                                         &skillSound2, &skillSound3,      &takeDamageSound, &dieSound};
    if (size_t(type) < std::size(sounds)) return sounds[size_t(type)]->Play(index);
    if (type == SoundType::VOICE_SKILL0) skillVoice0.PlayVoice(index);
    else if (!orderVoices.empty()) SoundManager::PlayVoiceSound(orderVoices[m_nextVoice++ % orderVoices.size()]);
}
