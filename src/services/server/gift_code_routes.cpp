#include "auth_token.h"
#include "base/online/wire/data_encryption.h"
#include "daily_quota.h"
#include "database.h"
#include "feature_routes.h"

#include <nlohmann/json.hpp>

#include <memory>
#include <unordered_map>

using nlohmann::json;
using enum GiftCodeError;

struct GiftCodeOffer {
    int64_t expiresAt, maxUses;  // maxUses: by all players together
    std::string items;
};

// Limits wrong codes per network and day, so that valid codes cannot be guessed. Counts them in memory, since a refused
// request writes nothing to the database. Not locked: routes that write run one at a time.
class WrongCodes {
public:
    void Check(const RequestContext& call) {
        constexpr int kMaxWrongCodes = 1000;  // a whole town may share one address
        if (const int64_t today = call.now / kDaySeconds; today != m_day) {
            m_day = today;
            m_counts.clear();
        }
        const auto isAboveLimit = [&](const std::string& from, int limit) {
            return !from.empty() && m_counts[from] >= limit;
        };
        if (isAboveLimit(call.request.network, kMaxWrongCodes) ||
            isAboveLimit(call.request.site, kMaxWrongCodes * DailyQuota::kNetworksPerSite))
            throw Refusal(GIFT_CODE_STATE_INVALID, HttpStatus::TOO_MANY_REQUESTS);
    }
    void Add(const RequestContext& call) {
        ++m_counts[call.request.network];
        ++m_counts[call.request.site];
    }

private:
    int64_t m_day = 0;
    std::unordered_map<std::string, int> m_counts;
};

void AddGiftCodeRoutes(const json& settings, Routes& routes) {
    constexpr size_t kShortest = 4, kLongest = 32;
    std::unordered_map<std::string, GiftCodeOffer> gifts;
    for (const json& gift : settings.at("giftCodes")) {
        const std::string code = NormaliseGiftCode(gift.at("code"));
        const size_t length = Untrusted::CountCharacters(code);
        const GiftCodeOffer offer{gift.at("until"), gift.at("uses"), json{{"items", gift.at("items")}}.dump()};
        if (length < kShortest || length > kLongest || !gifts.emplace(code, offer).second)
            throw std::runtime_error("gift code " + code + ": expected 4 to 32 characters, and each code once");
    }

    const auto claim = [gifts, wrongCodes = std::make_shared<WrongCodes>(),
                        key = settings.at("keys").at("giftCode").get<std::string>()](const RequestContext& call) {
        const std::string code = NormaliseGiftCode(call.Text("code", kShortest, kLongest, INVALID_INPUT_DATA));
        const std::string token = call.Text("auth_token", 1, 100, INVALID_INPUT_DATA);
        const int64_t provider = call.Number("auth_provider", 0, 1000, INVALID_INPUT_DATA);
        const int64_t game = call.Number("game_id", 0, 1000000, INVALID_INPUT_DATA);
        const int64_t time = call.Number("create_time", call.now - kClockTolerance, call.now + kClockTolerance,
                                         {INVALID_INBOUND_HASH, HttpStatus::FORBIDDEN});
        const std::string signature =
            std::to_string(provider) + token + code + std::to_string(game) + std::to_string(time);
        if (call.Text("hash", 64, 64, INVALID_INBOUND_HASH) != HashHelper::HashSHA256(signature + key))
            throw Refusal(INVALID_INBOUND_HASH, HttpStatus::FORBIDDEN);

        wrongCodes->Check(call);
        const auto found = gifts.find(code);
        if (found == gifts.end()) {
            wrongCodes->Add(call);
            throw Refusal(GIFT_CODE_NOT_FOUND, HttpStatus::NOT_FOUND);
        }
        const GiftCodeOffer& gift = found->second;
        if (gift.expiresAt <= call.now) throw Refusal(GIFT_CODE_IS_EXPIRED);
        const int64_t player = AuthToken(token).FindOrMake(call);
        const std::string what = "gift " + code;
        if (!call.database.Execute("INSERT OR IGNORE INTO claimed VALUES(?, ?)", what, player))
            throw Refusal(ALREADY_CLAIMED);
        call.database.Execute("INSERT INTO uses VALUES(?, 1) ON CONFLICT DO UPDATE SET count = count + 1", what);
        if (call.database.Number("SELECT count FROM uses WHERE what = ?", what) > gift.maxUses)
            throw Refusal(GIFT_CODE_IS_ALREADY_USED);
        return json{{"code", 0}, {"data", gift.items}}.dump();
    };
    // Answers like a claim, but does not use up the code.
    const auto check = [claim](const RequestContext& call) {
        call.database.Execute("SAVEPOINT unclaimed");
        const std::string reply = claim(call);
        call.database.Execute("ROLLBACK TO unclaimed");
        return reply;
    };
    routes["POST giftcode/claim"] = {Access::OPEN, Route::WRITES, claim};
    routes["POST giftcode/check"] = {Access::OPEN, Route::WRITES, check};
}
