#include "game_client.h"

#include "base/app_version.h"
#include "base/build_settings.h"
#include "base/device.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "fake_user.h"
#include "identity.h"
#include "server_error_texts.h"
#include "wire/client_credentials.h"
#include "wire/untrusted_json.h"

#include <nlohmann/json.hpp>

#include <set>

using namespace std::chrono;

namespace {
struct Connection {
    explicit Connection(GameClient::Endpoint newEndpoint)
        : endpoint(std::move(newEndpoint)), encryption(endpoint.password, endpoint.salt) {}
    GameClient::Endpoint endpoint;
    DataEncryption encryption;
    bool isOnline = true;
    steady_clock::time_point lastResponseTime;
    int64_t secondsAhead = 0;             // of the server's clock, compared with the game's
    std::set<std::string> pendingIdKeys;  // settings keys of one-time requests that wait for an answer
};
std::unique_ptr<Connection> s_connection;

// Whether a developer looks at the server as another player. No release may do so, whatever its settings say.
bool HasFakeUser() { return BuildSettings::Instance().isTest && FakeUser::Instance().isFakeUser; }

Fields MakeHeaders(GameClient::Headers headers, const std::string& token) {
    if (headers == GameClient::Headers::NONE) return {};
    const GameClient::Endpoint& endpoint = s_connection->endpoint;
    ClientCredentials credentials{.token = token.empty() ? Identity::Token() : token,
                                  .clientKey = endpoint.clientKey,
                                  .passphrase = endpoint.passphrase,
                                  .apiVersion = endpoint.apiVersion,
                                  .versionCode = endpoint.versionCode};
    if (token.empty() && HasFakeUser()) {
        credentials.authProvider = FakeUser::Instance().fakeAuthProvider;
        credentials.token = FakeUser::Instance().fakeAuthToken;
    }
    return headers == GameClient::Headers::PLAYER
               ? credentials.MakePlayerHeaders()
               : credentials.MakeSecuredHeaders(s_connection->encryption, GameClient::ServerTime());
}

bool ChangesPlayer(const Request& request) { return request.method == "POST" || request.path.ends_with("buy-energy"); }

// Whether the request must run only once, since it gives or costs something or publishes a comment. Such requests have
// an id. If the answer gets lost, even in a crash, a retry uses the same id and the server repeats its answer.
bool NeedsRequestId(const std::string& path) {
    constexpr std::string_view kEnds[] = {"claim", "claim-reward", "buy-energy", "tournament/start", "create-comment"};
    return std::ranges::any_of(kEnds, [&](std::string_view end) { return path.ends_with(end); });
}

std::string RequestKey(const Request& request) {
    std::string text = request.path + request.body;
    for (const auto& [name, value] : request.query)
        if (name != "create_time" && name != "hash") text += "\n" + (name == "code" ? NormaliseGiftCode(value) : value);
    return GameClient::UNANSWERED + HashHelper::HashMD5(text);
}

// Returns the settings key that holds the request's id. Reuses the id of an equal request that never got an answer. An
// equal request that is still pending does not count: the player wants the action twice, so it gets a new id.
std::string ReserveRequestId(const Request& request) {
    const std::string keyPrefix = RequestKey(request);
    for (const std::string& key : LocalStorage::Get().KeysWithPrefix(keyPrefix))
        if (s_connection->pendingIdKeys.insert(key).second) return key;
    const std::string id = ClientCredentials::MakeRandomId(), key = keyPrefix + "/" + id;
    LocalStorage::Get().SetString(key, id);
    s_connection->pendingIdKeys.insert(key);
    return key;
}

// The backup contains the latest answered ids, so that the player's other devices do not repeat these requests.
void StoreAnsweredId(const std::string& key) {
    constexpr size_t kLength = 64, kCount = 30;
    LocalStorage& storage = LocalStorage::Get();
    const std::string ids = storage.GetString(key) + " " + storage.GetString(GameClient::ANSWERED);
    storage.Write({{key, {}}, {GameClient::ANSWERED, ids.substr(0, kCount * (kLength + 1))}});
}

// Whether the response is incomplete or comes from another server. The request then counts as unanswered, so that a
// retry can still fetch the rewards.
bool IsBrokenResponse(const Response& response, const std::string& path) {
    const std::string& body = response.body;
    const size_t begin = body.find_first_not_of(" \r\n\t");
    if (begin != std::string::npos && body[begin] == '<') return true;  // HTML, such as a public network's login page
    if (body.empty()) return path.ends_with("claim") || path.ends_with("claim-reward");
    if (path == "region" || path == "data/load") return false;  // compressed or encrypted; all others are JSON
    return (response.status == HttpStatus::OK || NeedsRequestId(path)) && UntrustedJson::Parse(body).is_discarded();
}

GameClient::ResponseCallback WithErrorText(GameClient::ReplyCallback reply) {
    return [reply = std::move(reply)](const Response& response) {
        if (!reply) return;
        if (response.status == HttpStatus::OK) reply(response.body, HttpStatus::OK);
        else if (response.status == 0)
            reply(ServerErrorTexts::Text(ServerErrorTexts::NETWORK_UNAVAILABLE), HttpStatus::SERVER_ERROR);
        else reply(ServerErrorTexts::TextOfReply(response.body), response.status);
    };
}
}  // namespace

void GameClient::Send(Request request, Headers headers, ResponseCallback reply, const std::string& token) {
    const bool isRefused = headers != Headers::NONE && HasFakeUser() && ChangesPlayer(request);
    if (isRefused) Log::Info("[Server] " + request.path + " is not sent: fake user is turned on");
    if (!s_connection || isRefused) {
        if (reply) reply({0, ""});
        return;
    }
    Fields allHeaders = MakeHeaders(headers, token);
    allHeaders.insert(allHeaders.end(), request.headers.begin(), request.headers.end());
    request.headers = std::move(allHeaders);
    const std::string path = request.path;
    const bool hasId = !request.Header("request_id").empty();
    const std::string key = NeedsRequestId(path) && !hasId ? ReserveRequestId(request) : "";
    if (!key.empty()) request.headers.emplace_back("request_id", LocalStorage::Get().GetString(key));
    const auto sent = steady_clock::now();
    const std::stop_token cancelled = request.cancelled;
    s_connection->endpoint.transport->Send(std::move(request), [=](const Response& received) {
        if (!s_connection || cancelled.stop_requested()) return;  // without a connection, the game is closing
        const Response response = IsBrokenResponse(received, path) ? Response{0, ""} : received;
        if (response.status != 0) s_connection->lastResponseTime = steady_clock::now();
        if (!cancelled.stop_possible() || response.status != 0)
            s_connection->isOnline = sent < s_connection->lastResponseTime;  // a later request may have succeeded
        if (response.status != HttpStatus::OK) Log::Info("[Server] " + path + ": " + std::to_string(response.status));
        if (response.status == HttpStatus::FORBIDDEN) Forbidden.RaiseGuarded();
        s_connection->pendingIdKeys.erase(key);
        if (key.empty() || response.status == 0 || response.status >= HttpStatus::SERVER_ERROR) {
            if (reply) reply(response);
            return;
        }
        // Remove the id and store the rewards in one transaction. If the game crashes earlier, a retry gets them.
        const LocalStorage::Transaction transaction;
        StoreAnsweredId(key);
        if (reply) reply(response);
        OneTimeReplyHandled.RaiseGuarded();
    });
}

void GameClient::SendGet(const std::string& path, Fields query, ReplyCallback reply, Headers headers,
                         const std::string& token, Fields moreHeaders) {
    Send({"GET", path, std::move(query), std::move(moreHeaders), ""}, headers, WithErrorText(std::move(reply)), token);
}
void GameClient::SendPost(const std::string& path, Fields form, ReplyCallback reply, Headers headers) {
    Send({"POST", path, std::move(form), {}, ""}, headers, WithErrorText(std::move(reply)));
}
void GameClient::SendGetOnce(const std::string& path, Fields query, const std::string& id, ReplyCallback reply) {
    const Fields headers = id.empty() ? Fields() : Fields{{"request_id", id}};
    Send({"GET", path, std::move(query), headers, ""}, Headers::SECURED, WithErrorText(std::move(reply)));
}
void GameClient::SendPostText(const std::string& path, std::string body, ReplyCallback reply, Fields moreHeaders) {
    Send({"POST", path, {}, std::move(moreHeaders), std::move(body)}, Headers::SECURED,
         WithErrorText(std::move(reply)));
}

Fields GameClient::OriginHeaders() {
    return {{"game_version", AppVersion()}, {"game_id", GAME_ID}, {"device_model", Device::Model()}};
}

bool GameClient::IsOnline() { return s_connection && s_connection->isOnline; }

int64_t GameClient::ServerTime() {
    return GameClock::Instance().NowInSeconds() + (s_connection ? s_connection->secondsAhead : 0);
}
void GameClient::SetServerTime(int64_t seconds) {
    if (s_connection) s_connection->secondsAhead = seconds - GameClock::Instance().NowInSeconds();
}

void GameClient::Open() {
    if (s_connection || !makeEndpoint) return;
    if (auto endpoint = makeEndpoint()) Open(std::move(*endpoint));
}
void GameClient::Open(Endpoint endpoint) {
    Identity::UseServer(endpoint.host);
    s_connection = std::make_unique<Connection>(std::move(endpoint));
}
// The destructor runs the callbacks of pending requests, which must find no connection any more.
void GameClient::Close() { const std::unique_ptr<Connection> last = std::move(s_connection); }
void GameClient::RunCallbacks() {
    if (s_connection) s_connection->endpoint.transport->RunCallbacks();
}
void GameClient::WaitForReplies(milliseconds timeout) {
    if (s_connection) s_connection->endpoint.transport->WaitForReplies(timeout);
}
const GameClient::Endpoint* GameClient::GetEndpoint() { return s_connection ? &s_connection->endpoint : nullptr; }
