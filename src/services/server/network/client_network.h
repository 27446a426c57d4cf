#pragma once
#include <string>

// The network that a client's address belongs to, for limits per client: the whole IPv4 address, which all devices
// behind a router share, or the /64 prefix of an IPv6 address. Empty for loopback, which has no limits: a proxy
// connects from there.
std::string ClientNetwork(const std::string& address);

// The /48 prefix of an IPv6 network, under which one customer can have 65,536 networks. Empty for IPv4.
std::string SiteNetwork(const std::string& network);
