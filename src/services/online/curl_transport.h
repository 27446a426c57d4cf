#pragma once
#include "base/online/wire/transport.h"

// Sends requests to a server at an address such as "https://example.org/". `certificate` is an optional file with a
// self-signed certificate to accept.
class CurlTransport : public Transport {
public:
    explicit CurlTransport(std::string address, std::string certificate = "");
    static std::string HostOf(const std::string& address);  // in lower case; throws if the address has no host
};
