#pragma once
#include <functional>

// While the server thinks, the player touches nothing: what he buys or takes, he would get twice. Whoever draws the
// veil lifts it with the answer. When none comes for long it goes by itself, and the player reads why; the answer still
// counts.
class ServerWaitOverlay {
public:
    using Hide = std::function<bool()>;  // false: it has gone before; more than once does no harm
    static Hide Show(float alpha, float timeout = kTimeout);
    template<class Reply>
    static auto ShowUntil(Reply reply, float timeout = kTimeout) {
        return [hide = Show(0, timeout), reply = std::move(reply)](const auto&... answer) {
            hide();
            reply(answer...);
        };
    }

private:
    static constexpr float kTimeout = 20;  // seconds
};
