#pragma once
#include "request.h"

#include <cstdint>

class DataEncryption;

// The player and the program that ask, as the headers of a request tell them.
class ClientCredentials {
public:
    std::string secret;  // that this server knows. Whoever has it is the player there: it stands in no log
    std::string clientKey, passphrase;  // of this edition of the game; the server's settings hold the same
    std::string bundleName = "valdric";
    int apiVersion = 1, versionCode = 1;

    static std::string MakeSecret();
    Fields MakePlayerHeaders() const;
    Fields MakeSecuredHeaders(const DataEncryption& encryption, int64_t now) const;  // seconds of the game's clock
};
