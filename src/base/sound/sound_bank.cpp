#include "sound_bank.h"

#include "engine/log.h"

#include <SDL_mixer.h>

#include <fstream>
#include <sstream>

SoundBank::SoundBank(const std::string& folder) {
    std::ifstream list(folder + "/sounds.tsv");
    std::string line;
    std::getline(list, line);  // skip the column names
    while (std::getline(list, line)) {
        std::istringstream cells(line);
        std::string name, play;
        float seconds = 0;
        File& file = *m_files.emplace_back(std::make_unique<File>());
        cells >> name >> seconds >> file.volume >> play;
        file.path = folder + "/" + name;
        file.loops = play == "loop";

        name = name.substr(0, name.rfind('.'));
        m_sounds[name].variants = {&file};
        if (const size_t end = name.find_last_not_of("0123456789"); end + 1 < name.size() && name[end] == '_') {
            Sound& all = m_sounds[name.substr(0, end)];
            all.variants.push_back(&file);
            all.isInOrder = play == "in_order";
        }
    }
    if (m_files.empty()) Engine::LogError("[Sound] " + folder + "/sounds.tsv: missing or empty");
}

SoundBank::~SoundBank() {
    {
        const std::lock_guard lock(m_mutex);
        m_isStopping = true;
    }
    m_hasWork.notify_one();
    if (m_reader.joinable()) m_reader.join();
    for (const auto& file : m_files) Unload(*file);
}

void SoundBank::Load() {
    m_reader = std::thread([this] { RunReader(); });
    for (const auto& file : m_files)
        if (!file->loops && file->path.find("/music/") == std::string::npos) Load(*file);
}

void SoundBank::Load(File& file) {
    const std::lock_guard lock(m_mutex);
    m_readQueue.push_back(&file);
    m_hasWork.notify_one();
}

void SoundBank::Unload(File& file) {
    if (Mix_Chunk* chunk = file.chunk.exchange(nullptr)) Mix_FreeChunk(chunk);
}

void SoundBank::RunReader() {
    std::unique_lock lock(m_mutex);
    while (true) {
        m_hasWork.wait(lock, [this] { return m_isStopping || !m_readQueue.empty(); });
        if (m_isStopping) return;
        File& file = *m_readQueue.front();
        m_readQueue.pop_front();
        if (file.chunk) continue;
        lock.unlock();
        Mix_Chunk* chunk = Mix_LoadWAV(file.path.c_str());
        if (chunk) Mix_VolumeChunk(chunk, int(file.volume * MIX_MAX_VOLUME));
        file.chunk = chunk;
        lock.lock();
    }
}

SoundBank::File* SoundBank::PickVariant(std::string_view name, int64_t now) {
    const auto found = m_sounds.find(name);
    if (found == m_sounds.end()) {
        Engine::LogError("[Sound] There is no " + std::string(name));
        m_sounds[std::string(name)];  // logs each name only once
        return nullptr;
    }
    Sound& sound = found->second;
    const size_t count = sound.variants.size(), maxStarts = std::min(count, sound.playTimes.size());
    constexpr int kCrowdedTime = 50, kRestartAfter = 3000;  // milliseconds; a sequence restarts after this pause
    if (count == 0 || now - sound.playTimes[sound.playTimes.size() - maxStarts] < kCrowdedTime) return nullptr;
    if (sound.isInOrder)
        sound.lastVariant = now - sound.playTimes[2] > kRestartAfter ? 0 : (sound.lastVariant + 1) % count;
    else if (count > 1) {
        m_randomState = m_randomState * 1664525 + 1013904223;
        sound.lastVariant = (sound.lastVariant + 1 + (m_randomState >> 16) % (count - 1)) % count;
    }
    sound.playTimes = {sound.playTimes[1], sound.playTimes[2], now};
    return sound.variants[sound.lastVariant];
}
