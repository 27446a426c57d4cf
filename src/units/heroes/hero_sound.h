#pragma once
#include "frame/random_utils.h"
#include "sound/sound_manager.h"

// One of several sounds, played now and then.
struct HeroSound {
    std::vector<std::string> Audios;
    float ratio = 100;  // percent of the times that it is asked for
    RECORD_FIELDS(Audios, ratio)

    std::string GetClip(int index) const {  // -1: any
        if (Audios.empty() || (ratio != 100 && ratio <= float(RandomUtils::Range(0, 100)))) return "";
        const int count = int(Audios.size());
        return Audios[size_t(index >= 0 && index < count ? index : RandomUtils::Range(0, count))];
    }
    void Play(int index = -1) const {
        if (const std::string clip = GetClip(index); !clip.empty()) SoundManager::PlaySound(clip);
    }
};
