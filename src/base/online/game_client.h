#pragma once
#include "engine/event.h"
#include "wire/data_encryption.h"
#include "wire/transport.h"

#include <memory>
#include <optional>

// Sends requests to the game's server, which is embedded in the program or remote. Each callback runs exactly once, on
// the main thread, unless Close drops the request or its caller cancels it. Being offline is normal: the caller decides
// what to tell the player.
class GameClient {
public:
    // `status` is an HttpStatus, and SERVER_ERROR if there is no answer. Unless it is OK, the body is an error text for
    // the player.
    using ReplyCallback = std::function<void(const std::string& body, int status)>;
    using ResponseCallback = std::function<void(const Response& response)>;
    // PLAYER identifies the player. SECURED also proves that the request comes from the game.
    enum class Headers { NONE, PLAYER, SECURED };

    static void SendGet(const std::string& path, Fields query, ReplyCallback reply, Headers headers = Headers::SECURED,
                        const std::string& token = "", Fields moreHeaders = {});  // empty token: this player's
    static void SendPost(const std::string& path, Fields form, ReplyCallback reply, Headers headers = Headers::SECURED);
    // Sends a request with an id that the caller has stored. The server runs requests with the same id only once, even
    // if several devices send them. With an empty id, this is the same as SendGet.
    static void SendGetOnce(const std::string& path, Fields query, const std::string& id, ReplyCallback reply);
    static void SendPostText(const std::string& path, std::string body, ReplyCallback reply, Fields moreHeaders = {});
    static constexpr const char* GAME_ID = "1";  // for servers of several games
    static Fields OriginHeaders();               // tell the server's owner where a copy or an error report comes from
    static void Send(Request request, Headers headers, ResponseCallback reply,
                     const std::string& token = "");  // status 0: no answer, or a broken one
    // Raised after the callback of a request that the server runs only once, such as a claim, except for SendGetOnce.
    // Handlers must save the profile now, since the server will not send the rewards again.
    static inline Engine::Event<> OneTimeReplyHandled;
    // Raised before the callback of a request that the server forbids, perhaps because its clock has been set since.
    static inline Engine::Event<> Forbidden;
    // Keys in LocalStorage: the prefix for the ids of unanswered requests, and the list of answered ids.
    static constexpr const char *UNANSWERED = "unanswered/", *ANSWERED = "answered";
    static bool IsOnline();  // whether the last request was answered; ServerConnection retries while offline
    // The server refuses requests with another time than its own. In test builds the game's time may be another.
    static int64_t ServerTime();  // in seconds
    static void SetServerTime(int64_t seconds);

    // A server's address and the credentials of the game.
    struct Endpoint {
        std::unique_ptr<Transport> transport;
        std::string clientKey, passphrase, password, salt, giftCodeKey;
        int apiVersion = 1;
        // Increase it by hand for a release. The server uses this number, not AppVersion(), to require an update.
        int versionCode = 1;
        bool isEmbedded = false;  // the server is a part of this program
        std::string host = {};    // of a remote server
        std::string url = {};     // of a remote server, which shows a web page there
    };
    // Set by the program; null in tests, which run offline.
    static inline std::optional<Endpoint> (*makeEndpoint)() = nullptr;
    static void Open();
    static void Open(Endpoint endpoint);
    static void Close();  // the callbacks of pending requests will not run
    static void RunCallbacks();
    static void WaitForReplies(std::chrono::milliseconds timeout);
    static const Endpoint* GetEndpoint();
};
