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
        // A service or a bare shell may have no HOME; the player still has one.
        if (const passwd* user = getpwuid(getuid()); user && !std::getenv("HOME")) setenv("HOME", user->pw_dir, 0);
        char* own = SDL_GetPrefPath(nullptr, "valdric_kest");
        dataOption = own ? own : "./";
        SDL_free(own);
    }
    std::error_code exists;
    std::filesystem::create_directories(dataOption, exists);
    if (!dataOption.ends_with('/')) dataOption += '/';
    return dataOption;
}

std::string FindContentFolder() {
    char* base = SDL_GetBasePath();
    const std::string beside = base ? base : "";
    SDL_free(base);
    for (const std::string& folder :
         {std::string("content"), beside + "content", beside + "../content", beside + "../share/valdric_kest"})
        if (std::filesystem::is_directory(folder + "/texts")) return folder;
    return "";
}

template<class T>
static bool ReadNumber(T& number, std::string_view text) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

static const Option headless("--headless", "", "no window",
                             [](const std::string&) { return LaunchOptions::Get().headless = true; });
static const Option fast("--fast", "", "frames as fast as the processor gives them, each 1/60 second of the game",
                         [](const std::string&) { return LaunchOptions::Get().fast = true; });
static const Option drive("--drive", "FILE", "plays by a script of taps, - reads it from the standard input",
                          [](const std::string& file) { return !(LaunchOptions::Get().tapScript = file).empty(); });
static const Option data("--data", "DIR", "the folder of all that the game stores",
                         [](const std::string& folder) { return !(LaunchOptions::Get().dataOption = folder).empty(); });
static const Option language("--language", "CODE", "such as en or ja",
                             [](const std::string& code) { return !(LaunchOptions::Get().language = code).empty(); });
static const Option seed("--seed", "N", "all chance comes from this number",
                         [](const std::string& text) { return ReadNumber(LaunchOptions::Get().seed.emplace(), text); });
static const Option size("--size", "WxH", "of the window, in pixels", [](const std::string& text) {
    LaunchOptions& launch = LaunchOptions::Get();
    const size_t cross = std::min(text.find('x'), text.size() - 1);
    return ReadNumber(launch.width, std::string_view(text).substr(0, cross)) &&
           ReadNumber(launch.height, std::string_view(text).substr(cross + 1)) && launch.width >= 64 &&
           launch.height >= 64 && launch.width <= 16384 && launch.height <= 16384;
});
