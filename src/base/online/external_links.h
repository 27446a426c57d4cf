#pragma once
#include "engine/type.h"

enum class ExternalLink { STORE, PRIVACY, FEEDBACK, GROUP, FAN_PAGE, MORE_GAMES };
ENUM_NAMES(ExternalLink, STORE, PRIVACY, FEEDBACK, GROUP, FAN_PAGE, MORE_GAMES)

// Ways out of the game: its page in the store, what it keeps about players, where they write to us and meet, other
// games. Which there are stands in the settings of this edition; the server may know a newer page in the store.
class ExternalLinks {
public:
    static const std::string& Url(ExternalLink link);  // empty: there is none
    static bool Open(ExternalLink link);               // false: there is none, or nothing here can show it
    static void SetStoreUrl(const std::string& address) { s_storeUrl = address; }

private:
    static inline std::string s_storeUrl;
};
