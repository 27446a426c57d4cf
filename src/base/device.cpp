#include "device.h"

#include "picture/resolution.h"

#include <SDL.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>

std::string Device::Name() {
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}

std::string Device::Model() {
    std::string model;
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    return model.empty() ? SDL_GetPlatform() : model;
}

std::string Device::Country() {
    char country[3] = "";
    if (const char* all = std::getenv("LC_ALL"))  // SDL does not read it
        std::sscanf(all, "%*[a-z]_%2[A-Z]", country);
    SDL_Locale* locales = SDL_GetPreferredLocales();
    for (const SDL_Locale* locale = locales; locale && locale->language && !country[0]; ++locale)
        if (locale->country) SDL_strlcpy(country, locale->country, sizeof country);
    SDL_free(locales);
    return SDL_strlwr(country);
}

void Device::SetQualityLevel(int quality) {
    constexpr float kScales[]{0.6f, 0.75f, 1};
    if (size_t(quality) < std::size(kScales)) Resolution::scale = kScales[quality];
}

void Device::Vibrate() {
    static SDL_Haptic* const device =
        SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 && SDL_NumHaptics() > 0 ? SDL_HapticOpen(0) : nullptr;
    if (device && SDL_HapticRumbleInit(device) == 0) SDL_HapticRumblePlay(device, 0.6f, 200);
}

// Checks main memory, since not every platform reports its graphics memory.
bool Device::IsLowEnd() { return SDL_GetSystemRAM() < 1500; }
