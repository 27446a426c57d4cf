#pragma once
#include "engine/event.h"
#include "wire/data_encryption.h"
#include "wire/transport.h"

#include <memory>
#include <optional>

// Requests to the game's server: the one inside the program, or another. Replies come on the main thread, each once.
// Being offline is normal: nothing here waits or complains, whoever asked decides what the player has to know.
class GameClient {
public:
    // Status 200 is success; with any other the body is a text for the player. 500 also stands for no answer at all.
    using ReplyCallback = std::function<void(const std::string& body, int status)>;
    using ResponseCallback = std::function<void(const Response& response)>;
    enum class Headers { NONE, PLAYER, SECURED };  // nobody asks; this player; this player with the game itself

    static void SendGet(const std::string& path, Fields query, ReplyCallback reply, Headers headers = Headers::SECURED,
                        const std::string& token = "");  // of another player; empty: this one's
    static void SendPost(const std::string& path, Fields form, ReplyCallback reply, Headers headers = Headers::SECURED);
    // For who keeps an id with his wish: the server fulfils it once, whichever device asks. Empty: as all others.
    static void SendGetOnce(const std::string& path, Fields query, const std::string& id, ReplyCallback reply);
    static void SendPostText(const std::string& path, std::string body, ReplyCallback reply, Fields moreHeaders = {});
    static void Send(Request request, Headers headers, ResponseCallback reply,
                     const std::string& token = "");  // the answer as it came
    static inline Engine::Event<>
        OneTimeReplyHandled;  // an answer that the server won't repeat from now on has been taken
    // What waits for an answer stands under its id in the settings; the ids that have got one in a list.
    static constexpr const char *UNANSWERED = "unanswered/", *ANSWERED = "answered";
    static bool IsOnline();  // the last request was answered. While none is, ServerConnection goes on asking

    // The way to a server, with what the game has to say there.
    struct Endpoint {
        std::unique_ptr<Transport> transport;
        std::string clientKey, passphrase, password, salt, giftCodeKey;
        int apiVersion = 1;
        // Raised here by hand with a release: by it, not by AppVersion(), the server says who must update.
        int versionCode = 1;
        bool isEmbedded = false;  // the server is a part of this program
        std::string host = {};    // else
    };
    static inline std::optional<Endpoint> (*makeEndpoint)() =
        nullptr;  // the program's; tests have none and are offline
    static void Open();
    static void Open(Endpoint endpoint);
    static void Close();  // what has no answer by now gets none
    static void RunCallbacks();
    static void WaitForReplies(std::chrono::milliseconds timeout);
    static const Endpoint* GetEndpoint();
};
