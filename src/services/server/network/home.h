#pragma once
#include <string>

// What others see of the network in which somebody lives: all behind one router share an IPv4 address, or the first
// half of an IPv6 one. Empty for this computer: whoever speaks from here is trusted, or speaks for many.
std::string HomeOf(const std::string& address);

// Who rents an IPv6 network gets up to 65,536 homes in it. Empty for IPv4.
std::string TownOf(const std::string& home);
