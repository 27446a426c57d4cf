#include "outside_links.h"

#include "base/build_settings.h"

#include <SDL.h>

const std::string& OutsideLinks::AddressOf(OutsideLink link) {
    const BuildSettings& edition = BuildSettings::Instance();
    switch (link) {
        case OutsideLink::PRIVACY:
            return edition.PrivacyLink;
        case OutsideLink::FEEDBACK:
            return edition.FeedbackLink;
        case OutsideLink::GROUP:
            return edition.GroupLink;
        case OutsideLink::FAN_PAGE:
            return edition.FanPageLink;
        case OutsideLink::MORE_GAMES:
            return edition.MoreGamesLink;
        case OutsideLink::STORE:
            break;
    }
    return s_store.empty() ? edition.StoreLink : s_store;
}

// An address may come from a server, and the system opens more than pages.
bool OutsideLinks::Open(OutsideLink link) {
    const std::string& address = AddressOf(link);
    const bool isPage = address.starts_with("https://") || address.starts_with("http://");
    return isPage && SDL_OpenURL(address.c_str()) == 0;
}
