#include "sound_bank.h"

#include "engine/log.h"

#include <SDL_mixer.h>

#include <fstream>
#include <sstream>

SoundBank::SoundBank(const std::string& folder) {
    std::ifstream list(folder + "/sounds.tsv");
    std::string line;
    std::getline(list, line);  // names of the columns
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
            all.inOrder = play == "in_order";
        }
    }
    if (m_files.empty()) Engine::LogError("[Sound] " + folder + "/sounds.tsv: missing or empty");
}

SoundBank::~SoundBank() {
    {
        const std::lock_guard lock(m_lock);
        m_ends = true;
    }
    m_work.notify_one();
    if (m_reader.joinable()) m_reader.join();
    for (const auto& file : m_files) Unload(*file);
}

void SoundBank::Load() {
    m_reader = std::thread([this] { Read(); });
    for (const auto& file : m_files)
        if (!file->loops && file->path.find("/music/") == std::string::npos) Load(*file);
}

void SoundBank::Load(File& file) {
    const std::lock_guard lock(m_lock);
    m_toRead.push_back(&file);
    m_work.notify_one();
}

void SoundBank::Unload(File& file) {
    if (Mix_Chunk* chunk = file.chunk.exchange(nullptr)) Mix_FreeChunk(chunk);
}

void SoundBank::Read() {
    std::unique_lock lock(m_lock);
    while (m_work.wait(lock, [this] { return m_ends || !m_toRead.empty(); }), !m_ends) {
        File& file = *m_toRead.front();
        m_toRead.pop_front();
        if (file.chunk) continue;
        lock.unlock();
        Mix_Chunk* chunk = Mix_LoadWAV(file.path.c_str());
        if (chunk) Mix_VolumeChunk(chunk, int(file.volume * MIX_MAX_VOLUME));
        file.chunk = chunk;
        lock.lock();
    }
}

SoundBank::File* SoundBank::Choose(std::string_view name, int64_t now) {
    const auto found = m_sounds.find(name);
    if (found == m_sounds.end()) {
        Engine::LogError("[Sound] There is no " + std::string(name));
        m_sounds[std::string(name)];  // said once
        return nullptr;
    }
    Sound& sound = found->second;
    const size_t count = sound.variants.size();
    if (count == 0 || now - sound.played[3 - std::min<size_t>(count, 3)] < 50) return nullptr;
    constexpr int kPause = 3000;  // after it, an order begins anew
    if (sound.inOrder) sound.last = now - sound.played[2] > kPause ? 0 : (sound.last + 1) % count;
    else if (count > 1) {
        m_chance = m_chance * 1664525 + 1013904223;
        sound.last = (sound.last + 1 + (m_chance >> 16) % (count - 1)) % count;
    }
    sound.played = {sound.played[1], sound.played[2], now};
    return sound.variants[sound.last];
}
