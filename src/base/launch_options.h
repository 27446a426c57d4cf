#pragma once
#include <cstdint>
#include <optional>
#include <string>

// The program's general command line options. Features register their own, see option.h.
struct LaunchOptions {
    bool headless = false;  // no window
    bool fast = false;      // runs as fast as possible, with a fixed time step
    int width = 1280, height = 720;
    std::string tapScript;         // file with a script of taps; "-" is standard input
    std::string language;          // empty: the player's choice
    std::optional<uint32_t> seed;  // of all random numbers; without it they differ in each run

    static LaunchOptions& Get();
    const std::string& DataFolder();  // for all saved data; created if missing; ends with /

    std::string dataOption;  // value of --data; empty: the default folder
};

// Looks for the game's content in the working folder, next to the program, and where a package installs it. Returns an
// empty path if there is none.
std::string FindContentFolder();
