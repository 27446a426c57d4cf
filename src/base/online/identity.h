#pragma once
#include <string>

// The player's identity. The secret key gives access to the player's backups and gifts, so it must never be sent,
// logged or stored in a backup. Each server gets its own token, derived from the key, which is useless on other
// servers. The public number gives access to nothing.
//
// Older versions of the game sent the secret itself. The server that knows it still identifies the player by it, so the
// key also keeps the old secret. No other token is derived from that.
class Identity {
public:
    static const std::string& Key();  // created at the first start; moves the player to another device
    static std::string PublicNumber();

    static void UseServer(const std::string& host);  // selects the server; empty: the embedded one
    static std::string Token(const std::string& key = Key());

    static std::string ParseKey(const std::string& text);         // ignores spaces and case; empty if it is not a key
    static bool ImportKey(const std::string& text);               // from another device; false if it is not a key
    static constexpr const char* SETTINGS_KEY = "player_secret";  // in LocalStorage

private:
    static inline std::string s_host;
};
