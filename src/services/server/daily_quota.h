#pragma once
#include <cstdint>
#include <string>

class RequestContext;

// What all players behind one address may add on one day, for another player costs nothing, but another address does.
// Calls that came over no network have no address, and no bounds.
class DailyQuota {
public:
    static constexpr int kNetworksPerSite = 16;  // so many have theirs; the others of a town share it with them
    // Refusal when there is no more; the call has to write.
    static void Consume(const RequestContext& call, const std::string& what, int64_t amount, int64_t limit);
};
