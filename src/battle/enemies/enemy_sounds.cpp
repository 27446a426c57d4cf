#include "enemy_sounds.h"

#include "base/random_utils.h"
#include "base/sound/sound_manager.h"

const std::string* EnemySounds::GetClip(int index) const {
    if (Audios.empty()) return nullptr;
    if (ratio < 100 && ratio <= RandomUtils::Range(0, 100)) return nullptr;
    const int count = int(Audios.size());
    return &Audios[index >= 0 && index < count ? index : RandomUtils::Range(0, count)];
}

void EnemySounds::Play(int index) const {
    if (const std::string* clip = GetClip(index)) SoundManager::PlaySound(*clip);
}

bool ReadText(EnemySounds& sounds, std::string_view text, Engine::Reader& reader) {
    sounds.ratio = 100;
    if (const size_t percent = text.find('%'); percent != text.npos) {
        if (!Engine::ReadText(sounds.ratio, text.substr(0, percent), reader)) return false;
        text.remove_prefix(percent + 1);
    }
    return Engine::ReadText(sounds.Audios, text, reader);
}

std::string WriteText(const EnemySounds& sounds) {
    return Engine::WriteText(sounds.ratio) + "% " + Engine::WriteText(sounds.Audios);
}
