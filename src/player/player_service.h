#pragma once
#include "base/online/wire/http_status.h"
#include "base/singleton.h"

#include <functional>
#include <string>

// Sends the player's name, country and language to the server.
class PlayerService : public Singleton<PlayerService> {
public:
    // Tells the callback whether the player has signed in. Shows a message if not.
    void RequireSignIn(const std::function<void(bool)>& callback, bool showMessage = true);
    void UpdateUserInfo(const std::string& name, const std::string& country, const std::string& language,
                        std::function<void(const std::string& body, int status)> callback = {});  // as in GameClient
    void UpdateLanguage(const std::string& language);  // after the player has changed the language
};
