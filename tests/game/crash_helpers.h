#pragma once
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdint>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <random>
#include <string>

// Helpers for tests that kill processes and damage files at random. SOAK makes these tests long.

inline int RoundCount(int few, int many) { return std::getenv("SOAK") ? many : few; }

struct TestFolder {
    std::string path = (std::filesystem::temp_directory_path() / "valdric-XXXXXX").string();
    TestFolder() { path = mkdtemp(path.data()); }
    ~TestFolder() { std::filesystem::remove_all(path); }
};

// Waits until the process has used this much processor time. A plain sleep could end before it has done anything.
inline void WaitForCpuTime(pid_t process, int microseconds) {
    clockid_t clock{};
    clock_getcpuclockid(process, &clock);
    const auto worked = [&] {
        timespec time{};
        clock_gettime(clock, &time);
        return time.tv_sec * 1000000 + time.tv_nsec / 1000;
    };
    const int64_t end = worked() + microseconds;
    int64_t left = microseconds;
    for (int i = 0; i < 100 && left > 0; ++i, left = end - worked()) usleep(useconds_t(left));
}

// Runs `work` in a child process, which reports numbers until it is killed. Returns the last number, or -1 if the child
// ended by itself.
template<class Work>
int KillAfter(int microseconds, const Work& work) {
    int ends[2];
    if (pipe(ends) != 0) return -1;
    const pid_t child = fork();
    if (child == 0) {
        close(ends[0]);
        work([&](int number) {
            if (write(ends[1], &number, sizeof number) != sizeof number) _exit(1);
        });
        _exit(1);
    }
    close(ends[1]);
    int last = 0;
    if (read(ends[0], &last, sizeof last) != sizeof last) last = -1;  // wait until the child runs
    WaitForCpuTime(child, microseconds);
    kill(child, SIGKILL);
    for (int number; read(ends[0], &number, sizeof number) == sizeof number;) last = number;
    close(ends[0]);
    int status = 0;
    waitpid(child, &status, 0);
    return WIFSIGNALED(status) ? last : -1;
}

inline std::string ReadBytes(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// Damages a file as a failing disk would: a flipped bit, a few wrong bytes, a lost block, a lost end, no file at all.
template<class Random>
void DamageFile(const std::filesystem::path& file, Random& chance) {
    std::string bytes = ReadBytes(file);
    if (bytes.empty()) return;
    constexpr size_t kBlock = 4096;
    switch (chance() % 6) {
        case 0:
            std::filesystem::remove(file);
            return;
        case 1:
            bytes.resize(chance() % bytes.size());
            break;
        case 2:
            for (size_t i = chance() % bytes.size() / kBlock * kBlock, end = std::min(i + kBlock, bytes.size());
                 i < end;)
                bytes[i++] = 0;
            break;
        case 3:
            for (unsigned i = 0; i <= chance() % 20; ++i) bytes[chance() % bytes.size()] = char(chance());
            break;
        default:
            bytes[chance() % bytes.size()] ^= char(1 << chance() % 8);
    }
    std::ofstream(file, std::ios::binary) << bytes;
}
