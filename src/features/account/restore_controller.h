#pragma once
#include "base/online/backup_client.h"

// Downloads the profile's copy from the server and, if the player confirms, replaces the profile with it.
class RestoreController {
public:
    using Callback = std::function<void()>;  // called after a success
    // With the key of another device, the player continues under that device's identity.
    static void Restore(const Callback& callback, const std::string& key = "");

private:
    // `key` is the one that was sent. The player may have sent a request with another key since.
    static void OnReply(const std::string& key, const Callback& callback, const SavedCopy& copy, int status);
    static void ReplaceProfile(const std::string& key, const Callback& callback, const SavedCopy& copy);
};
