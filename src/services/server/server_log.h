#pragma once
#include <cstdint>
#include <string>

// Writes messages for the server's operator to stderr. Clients can influence their content and number, so lines are
// short, contain only printable ASCII characters, and are limited per hour.
class ServerLog {
public:
    static void Write(const std::string& line, int64_t now);  // `now` in seconds since 1970
};
