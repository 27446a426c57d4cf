#pragma once
#include <functional>
#include <memory>
#include <string>

// Sends a message from the player to friends, for example with a phone's share dialog. Adds the game's address.
class SharingService {
public:
    enum Result { FAILED, CANCELLED, SENT, COPIED };  // COPIED: the player must still paste and send the message
    using Callback = std::function<void(Result result, int friends)>;  // friends: how many got the message
    static inline std::unique_ptr<SharingService> current;             // null if the platform has none

    virtual ~SharingService() = default;
    // Both call back exactly once.
    virtual void Share(const std::string& message, const Callback& callback) = 0;
    virtual void Invite(const std::string& message, const Callback& callback) = 0;  // to play together
};
