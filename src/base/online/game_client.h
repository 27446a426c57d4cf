#pragma once
#include "engine/event.h"
#include "wire/data_encryption.h"
#include "wire/transport.h"

#include <memory>
#include <optional>

// Sends requests to the game's server, which is embedded in the program or remote. Each callback runs exactly once, on
// the main thread. Being offline is normal: the caller decides what to tell the player.
class GameClient {
public:
    // Status 200 is success. Otherwise the body is an error text for the player. Status 500 includes "no answer".
    using ReplyCallback = std::function<void(const std::string& body, int status)>;
    using ResponseCallback = std::function<void(const Response& response)>;
    enum class Headers { NONE, PLAYER, SECURED };  // SECURED also proves that the request comes from the game

    static void SendGet(const std::string& path, Fields query, ReplyCallback reply, Headers headers = Headers::SECURED,
                        const std::string& token = "");  // empty: this player's token
    static void SendPost(const std::string& path, Fields form, ReplyCallback reply, Headers headers = Headers::SECURED);
    // For callers that store a request id themselves. The server runs the request once, even if several devices send
    // it. An empty id works as in SendGet.
    static void SendGetOnce(const std::string& path, Fields query, const std::string& id, ReplyCallback reply);
    static void SendPostText(const std::string& path, std::string body, ReplyCallback reply, Fields moreHeaders = {});
    static void Send(Request request, Headers headers, ResponseCallback reply,
                     const std::string& token = "");    // passes on the unchanged response
    static inline Engine::Event<> OneTimeReplyHandled;  // the result must be saved now: the server will not repeat it
    // Keys in LocalStorage: the prefix for the ids of unanswered requests, and the list of answered ids.
    static constexpr const char *UNANSWERED = "unanswered/", *ANSWERED = "answered";
    static bool IsOnline();  // the last request was answered; ServerConnection retries while offline

    // A server's address and the credentials of the game.
    struct Endpoint {
        std::unique_ptr<Transport> transport;
        std::string clientKey, passphrase, password, salt, giftCodeKey;
        int apiVersion = 1;
        // Increase it by hand for a release. The server uses this number, not AppVersion(), to require an update.
        int versionCode = 1;
        bool isEmbedded = false;  // the server is a part of this program
        std::string host = {};    // of a remote server
    };
    // Set by the program; null in tests, which run offline.
    static inline std::optional<Endpoint> (*makeEndpoint)() = nullptr;
    static void Open();
    static void Open(Endpoint endpoint);
    static void Close();  // pending requests get no answer
    static void RunCallbacks();
    static void WaitForReplies(std::chrono::milliseconds timeout);
    static const Endpoint* GetEndpoint();
};
