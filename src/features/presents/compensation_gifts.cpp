#include "compensation_gifts.h"

#include "base/app_version.h"
#include "base/log.h"
#include "base/online/wire/untrusted_json.h"
#include "design/remote_values.h"
#include "features/gift_code/gift_code.h"

#include <SDL_platform.h>
#include <nlohmann/json.hpp>

using nlohmann::json;

static struct RemoteValuesListener : Engine::Tracked {
    RemoteValuesListener() { RemoteValues::Updated.Add<&RemoteValuesListener::Read>(this); }
    void Read(const std::string& config) { CompensationGifts::Read(config); }
} values;

// A compensation is for one version of the game, and may be for one platform only.
static bool IsForThisGame(const json& config) {
    std::string device = SDL_GetPlatform();
    std::ranges::transform(device, device.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    const std::string platform = config.at("platform_compensation");
    return config.at("enable_compensation") == true && config.at("version_compensation") == AppVersion() &&
           (platform == "all" || platform == device);
}

void CompensationGifts::Read(const std::string& text) {
    s_gifts.clear();
    try {
        const json config = UntrustedJson::Parse(text);
        if (!IsForThisGame(config)) return;
        const json& numbers = config.at("reward_compensation");  // id, quantity and type of each gift
        if (numbers.empty() || numbers.size() % 3 != 0) throw std::runtime_error("Reward Compensation Invalidate!");
        json items = json::array();
        for (size_t i = 0; i < numbers.size(); i += 3)
            items.push_back({{"id", numbers[i]}, {"number", numbers[i + 1]}, {"type", numbers[i + 2]}});
        s_gifts = GiftCode::ReadGifts(json{{"items", items}}.dump()).value_or(Gifts());
    } catch (const std::exception& error) {
        Log::Error(std::string("[Compensation] ") + error.what());
    }
}
