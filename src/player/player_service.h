#pragma once
#include "base/singleton.h"

#include <functional>
#include <string>

// Tells the server who plays.
class PlayerService : public Singleton<PlayerService> {
public:
    // Has the player signed in? He is told when he has not.
    void RequireSignIn(const std::function<void(bool)>& callback, bool showMessage = true);
    void UpdateUserInfo(const std::string& name, const std::string& country, const std::string& language,
                        std::function<void(int status)> callback = {});
    void UpdateLanguage(const std::string& language);  // when he has chosen another one
};
