#pragma once
#include <string>

// Who this player is. His key opens his copies and claims his gifts: it goes nowhere, into no log, no statistics and no
// copy of the profile. Each server knows him by a token of its own, made from it: whoever owns one server, or listens
// on the way there, is nobody on the others. The number may be shown to anybody and opens nothing.
//
// Older games told servers the secret itself. Where one of them has played, the server still knows him by it, so it
// stays a part of the key; no other token is made from it.
class Identity {
public:
    static const std::string& Key();  // made at the first start; takes him to another device
    static std::string PublicNumber();

    static void UseServer(const std::string& host);  // is asked from now on; none: the server inside the program
    static std::string Token(const std::string& key = Key());

    static std::string ParseKey(const std::string& text);  // the key in it, however it was copied; empty: none
    static bool ImportKey(const std::string& text);        // from another device. False: it is none, nothing changes
    static constexpr const char* SETTINGS_KEY = "player_secret";  // in the settings

private:
    static inline std::string s_host;
};
