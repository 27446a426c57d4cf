#include "game_client.h"

#include "base/game_clock.h"
#include "base/log.h"
#include "base/settings.h"
#include "identity.h"
#include "server_words.h"
#include "wire/caller.h"
#include "wire/outside_json.h"

#include <nlohmann/json.hpp>

#include <set>

using namespace std::chrono;

namespace {
struct Connection {
    explicit Connection(GameClient::Road given) : road(std::move(given)), encryption(road.password, road.salt) {}
    GameClient::Road road;
    DataEncryption encryption;
    bool isAnswered = true;
    steady_clock::time_point heard;  // the last answer
    std::set<std::string> underWay;  // of those that happen once
};
std::unique_ptr<Connection> s_connection;

Fields Prepare(GameClient::Headers headers, const std::string& token) {
    if (headers == GameClient::Headers::NONE) return {};
    const GameClient::Road& road = s_connection->road;
    const Caller caller{.secret = token.empty() ? Identity::Token() : token,
                        .clientKey = road.clientKey,
                        .passphrase = road.passphrase,
                        .apiVersion = road.apiVersion,
                        .versionCode = road.versionCode};
    return headers == GameClient::Headers::PLAYER
               ? caller.PrepareHeader()
               : caller.PrepareSecurityHeader(s_connection->encryption, GameClock::Instance().NowInSeconds());
}

// What gives or costs something happens once, and what others read. When the answer gets lost, even with the whole
// game, the next try goes under the same id, and the server repeats it.
bool HappensOnce(const std::string& path) {
    constexpr std::string_view kEnds[] = {"claim", "claim-reward", "buy-energy", "tournament/start", "create-comment"};
    return std::ranges::any_of(kEnds, [&](std::string_view end) { return path.ends_with(end); });
}

std::string KeyOf(const Request& request) {
    std::string text = request.path + request.body;
    for (const auto& [name, value] : request.query)
        if (name != "create_time" && name != "hash") text += "\n" + (name == "code" ? NormalCode(value) : value);
    return GameClient::UNANSWERED + HashHelper::HashMD5(text);
}

// Where the id for it lies. Whoever asks for the same while the first answer is awaited wants it a second time, and so
// under another id.
std::string PlaceOfId(const Request& request) {
    const std::string wish = KeyOf(request);
    for (const std::string& place : Settings::Get().KeysFrom(wish))
        if (s_connection->underWay.insert(place).second) return place;
    const std::string id = Caller::MakeSecret(), place = wish + "/" + id;
    Settings::Get().SetString(place, id);
    s_connection->underWay.insert(place);
    return place;
}

// The last ids that were answered go with the game to his other devices, where one of them may still wait.
void Answer(const std::string& place) {
    constexpr size_t kLength = 64, kCount = 30;
    Settings& settings = Settings::Get();
    const std::string ids = settings.GetString(place) + " " + settings.GetString(GameClient::ANSWERED);
    settings.Write({{place, {}}, {GameClient::ANSWERED, ids.substr(0, kCount * (kLength + 1))}});
}

// No answer of the game's server, or not all of it: the next try brings the gifts that were in it.
bool IsSpoilt(const Response& response, const std::string& path) {
    const std::string& body = response.body;
    const size_t begin = body.find_first_not_of(" \r\n\t");
    if (begin != std::string::npos && body[begin] == '<') return true;  // a hotel's page, with the best of wishes
    if (body.empty()) return path.ends_with("claim") || path.ends_with("claim-reward");
    if (path == "region" || path == "data/load") return false;  // packed; all others are answered in JSON
    return (response.status == 200 || HappensOnce(path)) && OutsideJson::Read(body).is_discarded();
}

GameClient::RawReply Readable(GameClient::Reply reply) {
    return [reply = std::move(reply)](const Response& response) {
        if (!reply) return;
        if (response.status == 200) reply(response.body, 200);
        else if (response.status == 0) reply(ServerWords::Text(ServerWords::NETWORK_UNAVAILABLE), 500);
        else reply(ServerWords::TextOfReply(response.body), response.status);
    };
}
}  // namespace

void GameClient::Send(Request request, Headers headers, RawReply reply, const std::string& token) {
    if (!s_connection) {
        if (reply) reply({0, ""});
        return;
    }
    Fields all = Prepare(headers, token);
    all.insert(all.end(), request.headers.begin(), request.headers.end());
    request.headers = std::move(all);
    const std::string path = request.path;
    const bool hasId = !request.Header("request_id").empty();
    const std::string key = HappensOnce(path) && !hasId ? PlaceOfId(request) : "";
    if (!key.empty()) request.headers.emplace_back("request_id", Settings::Get().GetString(key));
    const auto sent = steady_clock::now();
    s_connection->road.transport->Send(std::move(request), [reply, path, key, sent](const Response& given) {
        if (!s_connection) return;  // the game ends: nobody is left who could be told
        const Response response = IsSpoilt(given, path) ? Response{0, ""} : given;
        if (response.status != 0) s_connection->heard = steady_clock::now();
        s_connection->isAnswered = sent < s_connection->heard;  // an old silence says nothing about today
        if (response.status != 200) Log::Info("[Server] " + path + ": " + std::to_string(response.status));
        s_connection->underWay.erase(key);
        constexpr int kServerFailed = 500;
        if (key.empty() || response.status == 0 || response.status >= kServerFailed) {
            if (reply) reply(response);
            return;
        }
        // The id goes in the same moment in which the gifts are stored: ended before it, the game asks for them again.
        const Settings::Together atOnce;
        Answer(key);
        if (reply) reply(response);
        GaveOnce.RaiseGuarded();
    });
}

void GameClient::CreateGET(const std::string& path, Fields query, Reply reply, Headers headers,
                           const std::string& token) {
    Send({"GET", path, std::move(query), {}, ""}, headers, Readable(std::move(reply)), token);
}
void GameClient::CreatePOST(const std::string& path, Fields form, Reply reply, Headers headers) {
    Send({"POST", path, std::move(form), {}, ""}, headers, Readable(std::move(reply)));
}
void GameClient::GetOnce(const std::string& path, Fields query, const std::string& id, Reply reply) {
    const Fields headers = id.empty() ? Fields() : Fields{{"request_id", id}};
    Send({"GET", path, std::move(query), headers, ""}, Headers::SECURED, Readable(std::move(reply)));
}
void GameClient::PostText(const std::string& path, std::string body, Reply reply, Fields moreHeaders) {
    Send({"POST", path, {}, std::move(moreHeaders), std::move(body)}, Headers::SECURED, Readable(std::move(reply)));
}

bool GameClient::IsOnline() { return s_connection && s_connection->isAnswered; }

void GameClient::Open() {
    if (s_connection || !findRoad) return;
    if (auto road = findRoad()) Open(std::move(*road));
}
void GameClient::Open(Road road) {
    Identity::Meet(road.host);
    s_connection = std::make_unique<Connection>(std::move(road));
}
void GameClient::Close() { const std::unique_ptr<Connection> last = std::move(s_connection); }
void GameClient::Deliver() {
    if (s_connection) s_connection->road.transport->Deliver();
}
void GameClient::DeliverAll(milliseconds longest) {
    if (s_connection) s_connection->road.transport->DeliverAll(longest);
}
const GameClient::Road* GameClient::GetRoad() { return s_connection ? &s_connection->road : nullptr; }
