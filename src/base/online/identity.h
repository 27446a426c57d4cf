#pragma once
#include <string>

// The player's identity: a secret key that gives access to the player's backups and gifts. Never send it, log it or
// store it in a backup. A remote server gets a token instead, which is derived from the key and useless elsewhere.
//
// Older versions of the game sent their secret to a server, which still identifies the player by this old secret. The
// key therefore contains it next to the new secret. No other remote server gets the old secret or a token made from it.
class Identity {
public:
    static const std::string& Key();    // created at the first start; players copy it to another device
    static std::string PublicNumber();  // safe to share, for example with support

    static void UseServer(const std::string& host);            // for Token; empty: the embedded server
    static std::string Token(const std::string& key = Key());  // identifies the player to the current server

    static std::string ParseKey(const std::string& text);         // ignores spaces and case; empty if it is not a key
    static bool ImportKey(const std::string& text);               // from another device; false if it is not a key
    static constexpr const char* SETTINGS_KEY = "player_secret";  // in LocalStorage

private:
    static inline std::string s_host;
};
