#include "external_links.h"

#include "base/build_settings.h"

#include <SDL.h>

const std::string& ExternalLinks::Url(ExternalLink link) {
    const BuildSettings& edition = BuildSettings::Instance();
    switch (link) {
        case ExternalLink::PRIVACY:
            return edition.privacyLink;
        case ExternalLink::FEEDBACK:
            return edition.feedbackLink;
        case ExternalLink::GROUP:
            return edition.groupLink;
        case ExternalLink::FAN_PAGE:
            return edition.fanPageLink;
        case ExternalLink::MORE_GAMES:
            return edition.moreGamesLink;
        case ExternalLink::STORE:
            break;
    }
    return s_storeUrl.empty() ? edition.storeLink : s_storeUrl;
}

// An address may come from a server, and the system opens more than pages.
bool ExternalLinks::Open(ExternalLink link) {
    const std::string& address = Url(link);
    const bool isPage = address.starts_with("https://") || address.starts_with("http://");
    return isPage && SDL_OpenURL(address.c_str()) == 0;
}
