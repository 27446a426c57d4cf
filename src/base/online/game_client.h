#pragma once
#include <functional>
#include <map>
#include <string>

// Requests to the game's servers. Status 200 is success; 500, without a body, when nobody answers.
class GameClient {
public:
    using Form = std::map<std::string, std::string>;
    using Reply = std::function<void(const std::string& body, int status)>;
    using Sender = std::function<void(const std::string& path, const Form& form, const Reply& reply)>;
    static inline Sender sender;  // none yet: the game is offline

    static inline std::string storePage;  // where this edition is sold

    static bool IsOnline() { return bool(sender); }
    static void CreatePOST(const std::string& path, const Form& form, const Reply& reply) {
        if (sender) sender(path, form, reply);
        else reply("", 500);
    }
};
