#pragma once
#include <string>

// What the player reads when a server refuses something. There is always a text, if only that something went wrong.
class ServerErrorTexts {
public:
    static constexpr int SEASON_IS_OVER = 20, NETWORK_UNAVAILABLE = 33, REQUEST_TIMEOUT = 408;
    static std::string Text(int code);  // of the game's server, or an HTTP status
    static std::string TextOfReply(const std::string& body);
    static std::string GiftCodeText(int code);  // gift codes have numbers of their own
};
