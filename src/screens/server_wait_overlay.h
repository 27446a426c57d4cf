#pragma once
#include <functional>

// Blocks touches while the game waits for the server, so that the player cannot buy or take something twice. The caller
// hides it when the answer arrives. After a timeout it hides itself and shows a message; the answer may still arrive
// later.
class ServerWaitOverlay {
public:
    using Hide = std::function<bool()>;  // returns false if it was already hidden; may be called repeatedly
    static Hide Show(float alpha, float timeout = kTimeout);
    // Shows the overlay and returns a callback that hides it, then calls `reply`.
    template<class Reply>
    static auto ShowUntil(Reply reply, float timeout = kTimeout) {
        return [hide = Show(0, timeout), reply = std::move(reply)](const auto&... answer) {
            hide();
            reply(answer...);
        };
    }

private:
    static constexpr float kTimeout = 20;  // in seconds
};
