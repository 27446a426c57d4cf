#pragma once
#include <string>

// Who this player is. The secret opens his copies and claims his gifts: it goes nowhere, into no log, no statistics and
// no copy of the profile. Each server knows him by a token of its own, made from it: whoever owns one server, or
// listens on the way there, is nobody on the others. The number may be shown to anybody and opens nothing.
class Identity {
public:
    static const std::string& Secret();  // made at the first start
    static std::string Number();

    // The host that is asked from now on. None: the server inside the program, which is told the secret itself.
    static void Meet(const std::string& host);
    static std::string Token(const std::string& secret = Secret());

    // Older games told each server the secret itself. Theirs can be told apart; where one of them has played, the
    // server still knows him by it.
    static bool IsOld(const std::string& secret);
    static void KeepAsToken(const std::string& secret);  // for this server

    // From another device, as he copied it there: blanks and capitals do no harm. False: it is none, nothing changes.
    static bool Take(const std::string& secret);
    static std::string Read(const std::string& text);    // the secret in it; empty: none
    static constexpr const char* KEY = "player_secret";  // in the settings; all that belongs to it begins so

private:
    static inline std::string s_host;
};
