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

// The sounds listed in content/sounds/sounds.tsv. A background thread loads the short sounds when the sound card opens,
// and ambient loops on request. Sounds that are not loaded yet are silent.
class SoundBank {
public:
    struct File {
        std::string path;
        float volume = 1;
        bool loops = false;
        std::atomic<Mix_Chunk*> chunk = nullptr;  // null until loaded
    };

    explicit SoundBank(const std::string& folder);
    ~SoundBank();  // all channels must have stopped
    void Load();
    void Load(File& file);
    void Unload(File& file);

    const auto& Files() const { return m_files; }
    bool Has(std::string_view name) const { return m_sounds.contains(name); }
    // Returns a variant of the sound, not the previous one if there are several. Logs an unknown name and returns null.
    // Also returns null if the sound would only become louder: within 50 ms it starts at most three times, and at most
    // once for each of its variants. `now` is in milliseconds.
    File* PickVariant(std::string_view name, int64_t now);

private:
    struct Sound {
        std::vector<File*> variants;
        bool isInOrder = false;  // plays the variants in order, such as for the first, second and third star
        size_t lastVariant = 0;
        std::array<int64_t, 3> playTimes{-10000, -10000, -10000};  // of the last starts; the latest is the last
    };
    void RunReader();
    std::vector<std::unique_ptr<File>> m_files;
    std::map<std::string, Sound, std::less<>> m_sounds;
    uint32_t m_randomState = 1;  // not from Random, since sounds must not change a battle's random numbers

    std::mutex m_mutex;
    std::condition_variable m_hasWork;
    std::deque<File*> m_readQueue;
    bool m_isStopping = false;
    std::thread m_reader;
};
