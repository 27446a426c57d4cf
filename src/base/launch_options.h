#pragma once
#include <cstdint>
#include <optional>
#include <string>

// What the command line asked of the program itself. Features register options of their own, see option.h.
struct LaunchOptions {
    bool headless = false;  // no window
    bool fast = false;      // frames of a fixed length, as many as the processor gives
    int width = 1280, height = 720;
    std::string tapScript;         // a script of taps; "-" is the standard input
    std::string language;          // empty: the one that the player chose
    std::optional<uint32_t> seed;  // of all chance; none: another one each time

    static LaunchOptions& Get();
    const std::string& DataFolder();  // the folder of all that the game stores; exists, and ends with /

    std::string dataOption;  // as given; empty: the player's own
};

// Where the game's content is: in the working folder, beside the program, or where a package puts it. Empty: nowhere.
std::string FindContentFolder();
