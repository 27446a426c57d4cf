#pragma once
#include <functional>
#include <string>

// Replaces the profile by its copy from the server when the player asks for it. He is asked whether he means it once
// there is a copy.
class RestoreController {
public:
    using Callback = std::function<void()>;  // after a success
    // With the key of another device the player goes on as who he is there.
    static void Restore(const Callback& callback, const std::string& key = "");

private:
    // An answer may come late, when he has asked for another game: each knows whose it is.
    static void OnReply(const std::string& key, const Callback& callback, const std::string& body, int status);
    static void ReplaceProfile(const std::string& key, const Callback& callback, const std::string& copy);
};
