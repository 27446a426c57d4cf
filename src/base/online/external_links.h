#pragma once
#include "engine/type.h"

enum class ExternalLink {
    STORE,     // where players also rate the game
    SERVER,    // the page of the remote server on which this game plays
    DOWNLOAD,  // where players get the game: the store, or else the server's page
    PRIVACY,
    FEEDBACK,
    GROUP,
    FAN_PAGE,
    MORE_GAMES
};
ENUM_NAMES(ExternalLink, STORE, SERVER, DOWNLOAD, PRIVACY, FEEDBACK, GROUP, FAN_PAGE, MORE_GAMES)

// Opens web pages of the game, such as its store page and its privacy policy. The URLs come from BuildSettings, but the
// server may send a newer URL for the store page.
class ExternalLinks {
public:
    static const std::string& Url(ExternalLink link);  // empty if there is no such link
    static bool Open(ExternalLink link);               // false if there is no such link or no browser
    static void SetStoreUrl(const std::string& address) { s_storeUrl = address; }

private:
    static inline std::string s_storeUrl;
};
