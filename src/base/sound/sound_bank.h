#pragma once
#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

struct Mix_Chunk;

// The sounds that content/sounds/sounds.tsv lists. A thread reads the short ones as soon as there is a sound card, and
// those of places when they are asked for; nothing waits for it.
class SoundBank {
public:
    struct File {
        std::string path;
        float volume = 1;
        bool loops = false;
        std::atomic<Mix_Chunk*> chunk = nullptr;  // none: not read yet
    };

    explicit SoundBank(const std::string& folder);
    ~SoundBank();  // no channel may play any more
    void Load();
    void Load(File& file);
    void Unload(File& file);

    const auto& Files() const { return m_files; }
    bool Has(std::string_view name) const { return m_sounds.contains(name); }
    // One of the sound's variants, another than the last time. None, and a line in the log, for an unknown name; none
    // also when as many as it has, or three, have begun within this moment: the same twice would only be loud.
    File* PickVariant(std::string_view name, int64_t milliseconds);

private:
    struct Sound {
        std::vector<File*> variants;
        bool isInOrder = false;  // first, second, third star
        size_t lastVariant = 0;
        std::array<int64_t, 3> playTimes{-10000, -10000, -10000};
    };
    void RunReader();
    std::vector<std::unique_ptr<File>> m_files;
    std::map<std::string, Sound, std::less<>> m_sounds;
    uint32_t m_randomState = 1;  // of its own: a battle must not depend on what is heard

    std::mutex m_mutex;
    std::condition_variable m_hasWork;
    std::deque<File*> m_readQueue;
    bool m_isStopping = false;
    std::thread m_reader;
};
