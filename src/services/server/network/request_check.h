#pragma once
#include <optional>
#include <string_view>

// Looks at a request before the library does, which takes minutes for some lines and all of a thread's stack for
// others, and reads some requests so that another could hide in them.
class RequestCheck {
public:
    // Where the first request in it ends; 0: that cannot be told yet. None: it is refused.
    static std::optional<size_t> FindEnd(std::string_view heard);
    static bool IsHarmless(std::string_view request);  // a whole one

private:
    static std::optional<size_t> LengthOfBody(std::string_view headers);
};
