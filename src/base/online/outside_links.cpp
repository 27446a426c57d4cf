#include "outside_links.h"

#include "base/build_settings.h"

#include <SDL.h>

const std::string& OutsideLinks::AddressOf(OutsideLink link) {
    const BuildSettings& edition = BuildSettings::Instance();
    switch (link) {
        case OutsideLink::PRIVACY:
            return edition.privacyLink;
        case OutsideLink::FEEDBACK:
            return edition.feedbackLink;
        case OutsideLink::GROUP:
            return edition.groupLink;
        case OutsideLink::FAN_PAGE:
            return edition.fanPageLink;
        case OutsideLink::MORE_GAMES:
            return edition.moreGamesLink;
        case OutsideLink::STORE:
            break;
    }
    return s_store.empty() ? edition.storeLink : s_store;
}

// An address may come from a server, and the system opens more than pages.
bool OutsideLinks::Open(OutsideLink link) {
    const std::string& address = AddressOf(link);
    const bool isPage = address.starts_with("https://") || address.starts_with("http://");
    return isPage && SDL_OpenURL(address.c_str()) == 0;
}
