#include "sound_choice.h"

#include "base/chance.h"
#include "sound_manager.h"

const std::string* SoundChoice::GetClip(int index) const {
    if (audios.empty() || (ratio < 100 && ratio <= float(Chance::Range(0, 100)))) return nullptr;
    const int count = int(audios.size());
    return &audios[size_t(index >= 0 && index < count ? index : Chance::Range(0, count))];
}

void SoundChoice::Play(int index) const {
    if (const std::string* clip = GetClip(index)) SoundManager::PlaySound(*clip);
}

void SoundChoice::Speak(int index) const {
    if (const std::string* clip = GetClip(index)) SoundManager::PlayVoiceSound(*clip);
}

bool ReadText(SoundChoice& sounds, std::string_view text, Engine::Reader& reader) {
    sounds.ratio = 100;
    if (const size_t percent = text.find('%'); percent != text.npos) {
        if (!Engine::ReadText(sounds.ratio, text.substr(0, percent), reader)) return false;
        text.remove_prefix(percent + 1);
    }
    return Engine::ReadText(sounds.audios, text, reader);
}

std::string WriteText(const SoundChoice& sounds) {
    return Engine::WriteText(sounds.ratio) + "% " + Engine::WriteText(sounds.audios);
}
