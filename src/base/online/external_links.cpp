#include "external_links.h"

#include "base/build_settings.h"
#include "game_client.h"

#include <SDL.h>

#include <cstdlib>
#include <filesystem>
#include <sstream>

const std::string& ExternalLinks::Url(ExternalLink link) {
    static const std::string none;
    const BuildSettings& settings = BuildSettings::Instance();
    const GameClient::Endpoint* server = GameClient::GetEndpoint();
    switch (link) {
        case ExternalLink::STORE:
            return s_storeUrl.empty() ? settings.storeLink : s_storeUrl;
        case ExternalLink::SERVER:
            return server ? server->url : none;
        case ExternalLink::DOWNLOAD:
            return Url(Url(ExternalLink::STORE).empty() ? ExternalLink::SERVER : ExternalLink::STORE);
        case ExternalLink::PRIVACY:
            return settings.privacyLink;
        case ExternalLink::FEEDBACK:
            return settings.feedbackLink;
        case ExternalLink::GROUP:
            return settings.groupLink;
        case ExternalLink::FAN_PAGE:
            return settings.fanPageLink;
        case ExternalLink::MORE_GAMES:
            return settings.moreGamesLink;
    }
    return none;
}

// On Linux, SDL starts xdg-open, and does not notice if that is missing.
static bool HasBrowser() {
    if (std::string_view(SDL_GetPlatform()) != "Linux") return true;
    const char* path = std::getenv("PATH");
    std::istringstream folders(path ? path : "");
    std::error_code isForbidden;
    for (std::string folder; std::getline(folders, folder, ':');)
        if (std::filesystem::exists(folder + "/xdg-open", isForbidden)) return true;
    return false;
}

// Opens only web pages: the URL may come from a server, and SDL would also open files and programs.
bool ExternalLinks::Open(ExternalLink link) {
    const std::string& url = Url(link);
    const bool isPage = url.starts_with("https://") || url.starts_with("http://");
    return isPage && HasBrowser() && SDL_OpenURL(url.c_str()) == 0;
}
