#pragma once
#include "base/singleton.h"

#include <functional>
#include <string>

// Replaces the profile by its copy from the server when the player asks for it.
class RestoreController : public Singleton<RestoreController> {
public:
    void Restore(std::function<void()> callback);  // called after a success

private:
    void Fetch();
    void OnReply(const std::string& body, int status);
    std::function<void()> _callback;
};
