#pragma once
#include <cstdint>
#include <string>

class RequestContext;

// Limits what the players of one client network, or of one site, may add per day. A limit per player would not help,
// since anyone can create players. Requests without a network are not limited: they reach the embedded server or come
// from this computer.
class DailyQuota {
public:
    static constexpr int kNetworksPerSite = 16;  // a site's limit is this many times the limit of one network
    // Throws Refusal above the limit. Only for routes that write.
    static void Consume(const RequestContext& call, const std::string& what, int64_t amount, int64_t limit);
};
