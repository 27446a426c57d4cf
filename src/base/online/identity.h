#pragma once
#include <string>

// Who this player is. The secret opens his copies and claims his gifts: it goes to the server and nowhere else, into no
// log, no statistics and no copy of the profile. The number may be shown to anybody; nobody gets from it to the secret.
class Identity {
public:
    static const std::string& Secret();  // made at the first start
    static std::string Number();

    // From another device, as he copied it there: blanks and capitals do no harm. False: it is none, nothing changes.
    static bool Take(const std::string& secret);
    static std::string Read(const std::string& text);    // the secret in it; empty: none
    static constexpr const char* KEY = "player_secret";  // in the settings
};
