#include "client_network.h"

#include <arpa/inet.h>

#include <algorithm>

std::string ClientNetwork(const std::string& address) {
    char text[INET6_ADDRSTRLEN] = "";
    in_addr four{};
    in6_addr six{};
    // Some proxies append the client's port: "192.0.2.1:5555", "[2001:db8::1]:5555".
    std::string plain = address.substr(0, address.find(']'));
    if (plain.starts_with('[')) plain.erase(0, 1);
    else if (std::ranges::count(plain, ':') == 1) plain.resize(plain.find(':'));
    plain.resize(std::min(plain.size(), plain.find('%')));  // without the scope, as in "fe80::1%eth0"
    if (inet_pton(AF_INET6, plain.c_str(), &six) == 1 && !IN6_IS_ADDR_V4MAPPED(&six)) {
        if (IN6_IS_ADDR_LOOPBACK(&six)) return "";
        std::fill(six.s6_addr + 8, std::end(six.s6_addr), uint8_t(0));
        return inet_ntop(AF_INET6, &six, text, sizeof text);
    }
    if (IN6_IS_ADDR_V4MAPPED(&six)) std::copy_n(six.s6_addr + 12, 4, reinterpret_cast<uint8_t*>(&four));
    else if (inet_pton(AF_INET, plain.c_str(), &four) != 1) return "";
    return four.s_addr == htonl(INADDR_LOOPBACK) ? "" : inet_ntop(AF_INET, &four, text, sizeof text);
}

std::string SiteNetwork(const std::string& network) {
    char text[INET6_ADDRSTRLEN] = "";
    in6_addr six{};
    if (inet_pton(AF_INET6, network.c_str(), &six) != 1) return "";
    std::fill(six.s6_addr + 6, std::end(six.s6_addr), uint8_t(0));
    return inet_ntop(AF_INET6, &six, text, sizeof text) + std::string("/48");
}
