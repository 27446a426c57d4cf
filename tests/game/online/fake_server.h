#pragma once
#include "base/game_clock.h"
#include "base/online/game_client.h"

#include <nlohmann/json.hpp>

using CannedResponses = std::map<std::string, Response>;  // by path; requests for other paths get no answer

// A transport that returns the responses that a test has set.
struct FakeServer : Transport {
    explicit FakeServer(std::shared_ptr<CannedResponses> answers)
        : Transport(1, [answers](const Request& request, const std::stop_token&) {
              lastRequest = request;
              const auto found = answers->find(request.path);
              return found == answers->end() ? Response{0, ""} : found->second;
          }) {}
    static inline Request lastRequest;  // may be read once its response has arrived
    static void Connect(const std::shared_ptr<CannedResponses>& answers) {
        GameClient::Open({.transport = std::make_unique<FakeServer>(answers),
                          .clientKey = "key",
                          .passphrase = "phrase",
                          .password = "password",
                          .salt = "salt",
                          .giftCodeKey = "gift"});
    }
    // The response to "region".
    static Response TimeResponse(DateTime now) {
        const nlohmann::json region = {{"timeInMiliseconds", GameClock::ToMilliseconds(now)}, {"countryCode", "de"}};
        return {200, DataEncryption("password", "salt").Encrypt(region.dump())};
    }
};
