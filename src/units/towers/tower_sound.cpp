#include "tower_sound.h"

#include "frame/random_utils.h"
#include "sound/sound_manager.h"

const std::string* TowerSound::GetClip(int index) const {
    if (Audios.empty() || (ratio < 100 && ratio <= float(RandomUtils::Range(0, 100)))) return nullptr;
    const int count = int(Audios.size());
    return &Audios[size_t(index >= 0 && index < count ? index : RandomUtils::Range(0, count))];
}

void TowerSound::Speak() const {
    if (const std::string* clip = GetClip()) SoundManager::PlayVoiceSound(*clip);
}

bool ReadText(TowerSound& sound, std::string_view text, Engine::Reader& reader) {
    sound.ratio = 100;
    if (const size_t percent = text.find('%'); percent != text.npos) {
        if (!Engine::ReadText(sound.ratio, text.substr(0, percent), reader)) return false;
        text.remove_prefix(percent + 1);
    }
    return Engine::ReadText(sound.Audios, text, reader);
}

std::string WriteText(const TowerSound& sound) {
    return Engine::WriteText(sound.ratio) + "% " + Engine::WriteText(sound.Audios);
}
