#include "launch_options.h"

#include "option.h"

#include <SDL.h>
#include <pwd.h>
#include <unistd.h>

#include <charconv>
#include <filesystem>

LaunchOptions& LaunchOptions::Get() {
    static LaunchOptions launch;
    return launch;
}

const std::string& LaunchOptions::DataFolder() {
    if (dataOption.empty()) {
        // SDL needs HOME, which services and minimal shells do not set.
        if (const passwd* user = getpwuid(getuid()); user && !std::getenv("HOME")) setenv("HOME", user->pw_dir, 0);
        char* preferences = SDL_GetPrefPath(nullptr, "valdric_kest");
        dataOption = preferences ? preferences : "./";
        SDL_free(preferences);
    }
    std::error_code ignored;
    std::filesystem::create_directories(dataOption, ignored);
    if (!dataOption.ends_with('/')) dataOption += '/';
    return dataOption;
}

std::string FindContentFolder() {
    char* base = SDL_GetBasePath();
    const std::string programFolder = base ? base : "";
    SDL_free(base);
    for (const std::string& folder : {std::string("content"), programFolder + "content", programFolder + "../content",
                                      programFolder + "../share/valdric_kest"})
        if (std::filesystem::is_directory(folder + "/texts")) return folder;
    return "";
}

template<class T>
static bool ReadNumber(T& number, std::string_view text) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

static bool SetText(std::string& field, const std::string& value) {
    field = value;
    return !value.empty();
}

static const Option headless("--headless", "", "no window",
                             [](const std::string&) { return LaunchOptions::Get().headless = true; });
static const Option fast("--fast", "", "runs as fast as possible; each frame is 1/60 second of game time",
                         [](const std::string&) { return LaunchOptions::Get().fast = true; });
static const Option drive("--drive", "FILE", "runs a script of taps; - reads it from standard input",
                          [](const std::string& file) { return SetText(LaunchOptions::Get().tapScript, file); });
static const Option data("--data", "DIR", "the folder for saved data",
                         [](const std::string& folder) { return SetText(LaunchOptions::Get().dataOption, folder); });
static const Option language("--language", "CODE", "such as en or ja",
                             [](const std::string& code) { return SetText(LaunchOptions::Get().language, code); });
static const Option seed("--seed", "N", "the seed of all random numbers",
                         [](const std::string& text) { return ReadNumber(LaunchOptions::Get().seed.emplace(), text); });
static const Option size("--size", "WxH", "of the window, in pixels", [](const std::string& text) {
    LaunchOptions& launch = LaunchOptions::Get();
    const size_t cross = std::min(text.find('x'), text.size() - 1);
    return ReadNumber(launch.width, std::string_view(text).substr(0, cross)) &&
           ReadNumber(launch.height, std::string_view(text).substr(cross + 1)) && launch.width >= 64 &&
           launch.height >= 64 && launch.width <= 16384 && launch.height <= 16384;
});
