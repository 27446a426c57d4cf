#pragma once
#include <optional>
#include <string_view>

// Refuses requests that the HTTP library handles badly: lines that take it minutes or overflow a thread's stack, and
// ambiguous lengths that allow request smuggling.
class RequestCheck {
public:
    // Returns the size of the first request, 0 while its headers are incomplete, or nothing if it must be refused.
    static std::optional<size_t> FindEnd(std::string_view received);
    static bool IsHarmless(std::string_view request);  // `request` must be complete

private:
    static std::optional<size_t> LengthOfBody(std::string_view headers);
};
