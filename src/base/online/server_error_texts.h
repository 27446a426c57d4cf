#pragma once
#include <string>

// Texts for the player about errors of the server. Unknown codes get a general text.
class ServerErrorTexts {
public:
    static constexpr int SEASON_IS_OVER = 20, NETWORK_UNAVAILABLE = 33, REQUEST_TIMEOUT = 408;
    static std::string Text(int code);  // an error code of the game's server, or an HTTP status
    static std::string TextOfReply(const std::string& body);
    static std::string GiftCodeText(int code);  // for the separate error codes of gift codes
};
