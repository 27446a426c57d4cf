#pragma once
#include "base/singleton.h"

#include <functional>
#include <string>

// Replaces the profile by its copy from the server when the player asks for it. He is asked whether he means it once
// there is a copy.
class RestoreController : public Singleton<RestoreController> {
public:
    // The callback comes after a success. With the key of another device the player goes on as who he is there.
    void Restore(std::function<void()> callback, const std::string& key = "");

private:
    void OnReply(const std::string& body, int status);
    void Replace(const std::string& copy);
    std::function<void()> m_callback;
    std::string m_key;
};
