#pragma once
#include "base/online/wire/transport.h"

// To a server behind an address such as "https://example.org/". A certificate that no authority has signed can be named
// as a file.
class CurlTransport : public Transport {
public:
    explicit CurlTransport(std::string address, std::string certificate = "");
    static std::string HostOf(const std::string& address);  // in small letters; throws when there is none
};
