#pragma once
#include <functional>

// While the server thinks, the player touches nothing: what he buys or takes, he would get twice. Whoever draws the
// veil lifts it with the answer. When none comes for long it goes by itself, and the player reads why; the answer still
// counts.
class ServerVeil {
public:
    using Lift = std::function<bool()>;  // false: it has gone before; more than once does no harm
    static Lift Draw(float alpha, float longest = kLongest);
    template<class Reply>
    static auto Until(Reply reply, float longest = kLongest) {
        return [lift = Draw(0, longest), reply = std::move(reply)](const auto&... answer) {
            lift();
            reply(answer...);
        };
    }

private:
    static constexpr float kLongest = 20;  // seconds
};
